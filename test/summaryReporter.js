/** Adds a last line for tools that count tests: "363 passed, 0 failed". */
module.exports = class SummaryReporter {
  onRunComplete(_, { numPassedTests, numFailedTests, numFailedTestSuites }) {
    console.log(`${numPassedTests} passed, ${numFailedTests || numFailedTestSuites} failed`);
  }
};
