/**
 * Exports an object whose `open` does nothing and returns undefined.
 */
export const archiveApp = { open: (): unknown => undefined };
