/**
 * Starts as an empty record that maps strings to strings.
 */
export const toolArt: Record<string, string> = {};
