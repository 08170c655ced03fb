const { setFlagsFromString } = require('node:v8');
const { runInNewContext } = require('node:vm');
const { testEnvironment } = require('jest-expo/jest-preset');
const Environment = require(testEnvironment);

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc');

// Jest takes a worker that needs half a second to end for one with open handles, and freeing a large heap takes longer.
// So heaps stay small, and a worker that has nothing left to do ends at once. One that is busy is reported as before.
if (process.send) process.once('beforeExit', () => process.kill(process.pid, 'SIGKILL'));

module.exports = class extends Environment {
  async teardown() {
    await super.teardown();
    setImmediate(collectGarbage);
  }
};
