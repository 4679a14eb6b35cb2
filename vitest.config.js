/**
 * Each test file gets a page of its own: services and mocks of one never meet those of another. A busy machine is slow,
 * not wrong: a test has time, and ends as soon as what it waits for has happened.
 */
export default { test: { isolate: true, testTimeout: 60_000, hookTimeout: 60_000 } };
