/** Lines of at most so many letters. */
export function wrapText(text: string, maxChars: number): string[] {
  if (text.includes('\n')) return text.split('\n').flatMap((paragraph) => wrapText(paragraph, maxChars));
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(' ')) {
    const longer = `${line} ${word}`.trim();
    // An overlong word stays whole and exceeds the limit. Without the check of `line`, one at the
    // start would push an empty line first.
    if (longer.length > maxChars && line) {
      lines.push(line);
      line = word;
    } else line = longer;
  }
  if (line) lines.push(line);
  return lines;
}
