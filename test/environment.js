const { testEnvironment } = require('jest-expo/jest-preset');

// Jest takes a worker that needs half a second to end for one with open handles, and freeing a large heap takes longer.
// So a worker that has nothing left to do ends at once. One that is still busy is reported as before.
if (process.send) process.once('beforeExit', () => process.kill(process.pid, 'SIGKILL'));

module.exports = require(testEnvironment);
