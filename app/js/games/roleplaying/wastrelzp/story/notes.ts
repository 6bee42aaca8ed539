/**
 * A read-only lookup from a note's key to its title and text.
 */
export const NOTES: Readonly<Record<string, { title: string; text: string }>> = {};
