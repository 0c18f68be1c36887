/*
 * Supplies a login service that lets everybody play at once.
 */
#include "game/frame/store/LoginService.h"

namespace game {

namespace {

class OpenLoginService final : public LoginService {
public:
    void Start(const Settings&, Callback<void(int)> answered, Callback<void(std::string)>) override {
        // The answer comes before Start returns, so the caller must be ready for it by then.
        answered(kMayPlay);
    }
    void EnterGame() override {}
};

} // namespace

std::unique_ptr<LoginService> LoginService::Make() { return std::make_unique<OpenLoginService>(); }

} // namespace game
