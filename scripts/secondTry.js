// Screens are tried in real time, with the company beside them: on a busy machine a step may come too early. Such a
// test passes the second time, and the first failure is told all the same.
jest.retryTimes(1, { logErrorsBeforeRetry: true });
