const marks: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** Text from users, files and addresses, made safe to stand in markup, also inside a quoted attribute. */
export function escape(text: unknown): string {
  return String(text ?? '').replace(/[&<>"']/g, (mark) => marks[mark] ?? mark);
}

/** The same, with a new line of the text as a new line of the page. */
export const escapeLines = (text: unknown): string => escape(text).replaceAll('\n', '<br>');
