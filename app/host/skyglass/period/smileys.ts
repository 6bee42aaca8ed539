/** Faces and signs that every machine of the period could write. */
const written: Record<string, string> = {
  ':)': '😀😃😄😊🙂☺😇🥰😌🤗🤓',
  ':D': '😁😆😂🤣😅😹🤪',
  ';)': '😉😏',
  '8)': '😎🤩',
  ':P': '😛😜😝😋',
  ':*': '😘😗😙😚',
  ':|': '😐😑😶🙄🤔',
  ':O': '😮😲😯😱😳🤯',
  ':(': '☹😞😔🙁😟😕😢😥😩',
  ":'(": '😭😿',
  '>:(': '😠😡🤬👿',
  '♥': '❤💛💚💙💜🖤🤍🧡🤎💕💖💗💘😍',
  '★': '⭐🌟',
  '√': '✅✔',
  x: '❌',
  '!': '❗⚠',
  '?': '❓',
  '>': '👉▶➡',
};
const known = new Map(Object.entries(written).flatMap(([text, pictures]) => [...pictures].map((each) => [each, text])));

const picture = String.raw`(?:\p{Emoji_Presentation}|\p{Extended_Pictographic}\ufe0f)[\u{1f3fb}-\u{1f3ff}]?\u200d?`;
const pictures = new RegExp(`(?:${picture})+`, 'gu');

/** Little pictures in a text become what people wrote before there were any; those without such a word are left out. */
export function withSmileys(text: string): string {
  const plain = text.replace(pictures, (run, at: number) => {
    const words = [...new Set([...run].map((each) => known.get(each)).filter((word) => word !== undefined))].join(' ');
    return words && /\S$/.test(text.slice(0, at)) ? ` ${words}` : words;
  });
  return plain.replace(/[\ufe0e\ufe0f\u20e3]/g, '');
}
