/**
 * Exports an initially empty record of strings, keyed by string.
 */
export const buttonArt: Record<string, string> = {};
