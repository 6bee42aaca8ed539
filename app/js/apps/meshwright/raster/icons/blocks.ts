/**
 * Exports a record from string keys to strings, initially empty.
 */
export const blockArt: Record<string, string> = {};
