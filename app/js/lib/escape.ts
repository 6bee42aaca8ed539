const marks: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** Text from users, files and addresses, made safe to stand in markup, also inside a quoted attribute. */
export function escape(text: unknown): string {
  return String(text ?? '').replace(/[&<>"']/g, (mark) => marks[mark] ?? mark);
}
