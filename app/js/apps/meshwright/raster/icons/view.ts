/**
 * Provides a string record that has no entries at first.
 */
export const viewArt: Record<string, string> = {};
