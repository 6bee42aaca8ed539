/** "Приезжаю завтра, встречайте!" becomes ПРИЕЗЖАЮ ЗАВТРА ЗПТ ВСТРЕЧАЙТЕ. */
export function toTelegram(text: string): string {
  return text
    .toUpperCase()
    .replace(/[«»"„“]/g, '')
    .replace(/\s+[—–-](?=\s)/g, '')
    .replace(/[,;](?=\s|$)/g, ' ЗПТ ')
    .replace(/[.!?…]+(?=\s|$)/g, ' ТЧК ')
    .replace(/[()]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/( ТЧК)+$/, '')
    .replace(/^ТЧК(?: |$)/, '');
}

/** The same as it is glued onto the form: strips of words. */
export function telegramStrips(text: string, width = 40): string[] {
  const strips: string[] = [];
  for (const word of toTelegram(text).split(' ').filter(Boolean)) {
    const strip = strips.at(-1);
    if (strip !== undefined && strip.length + 1 + word.length <= width) strips[strips.length - 1] = `${strip} ${word}`;
    else strips.push(word);
  }
  return strips;
}
