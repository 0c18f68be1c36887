/*
 * Hooks into doctest so that tests which compare what was heard do not see the words of an earlier
 * one. The listener has to answer the whole reporter interface, which is why most of its methods
 * are empty.
 */
#include "tests/Heard.h"

#include <doctest/doctest.h>

#include "engine/picture/Screen.h"

namespace {

// Each test begins with nothing heard, and drawing off: one that left it on would slow all others.
struct Silence final : doctest::IReporter {
    explicit Silence(const doctest::ContextOptions&) {}
    void test_case_start(const doctest::TestCaseData&) override {
        heard.clear();
        engine::Screen::Open(engine::DrawingMode::Off);
    }
    // doctest runs a test case again for its further subcases; each of these passes starts with an
    // empty text too.
    void test_case_reenter(const doctest::TestCaseData&) override { heard.clear(); }

    void report_query(const doctest::QueryData&) override {}
    void test_run_start() override {}
    void test_run_end(const doctest::TestRunStats&) override {}
    void test_case_end(const doctest::CurrentTestCaseStats&) override {}
    void test_case_exception(const doctest::TestCaseException&) override {}
    void subcase_start(const doctest::SubcaseSignature&) override {}
    void subcase_end() override {}
    void log_assert(const doctest::AssertData&) override {}
    void log_message(const doctest::MessageData&) override {}
    void test_case_skipped(const doctest::TestCaseData&) override {}
};

} // namespace

// A listener is called whichever reporter the command line chooses.
REGISTER_LISTENER("silence", 0, Silence);
