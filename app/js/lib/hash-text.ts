/** A whole number from 0 to 2³² − 1 for a text, the same each time. */
export function hashText(text: string): number {
  let mixed = 2166136261;
  for (let at = 0; at < text.length; at++) mixed = Math.imul(mixed ^ text.charCodeAt(at), 16777619);
  return mixed >>> 0;
}
