/** Cut or filled with blanks, so that columns of a plain text stand under one another. */
export const fitText = (text: string, width: number): string => text.slice(0, width).padEnd(width);

/** A row inside a frame of a plain text; `width` is that of the text alone. */
export const framedRow = (text: string, width: number, edge = '|'): string => `${edge} ${fitText(text, width)} ${edge}`;
