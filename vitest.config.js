/** Each test file gets a page of its own: services and mocks of one never meet those of another. */
export default { test: { isolate: true } };
