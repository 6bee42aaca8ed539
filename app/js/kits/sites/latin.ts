import { capital } from '#lib/capital.ts';

const letters: Record<string, string> = Object.fromEntries(
  (
    'а:a б:b в:v г:g д:d е:e ё:yo ж:zh з:z и:i й:y к:k л:l м:m н:n о:o п:p р:r с:s т:t у:u ф:f х:kh ц:ts ч:ch ш:sh ' +
    'щ:sch ъ: ы:y ь: э:e ю:yu я:ya'
  )
    .split(' ')
    .map((pair) => pair.split(':') as [string, string]),
);

/** Russian text in Latin letters, for those whose screen has no Cyrillic ones. */
export function toLatin(text: string): string {
  return text.replace(/[а-яё]/gi, (letter) => {
    const latin = letters[letter.toLowerCase()] ?? '';
    return letter === letter.toLowerCase() ? latin : capital(latin);
  });
}

/** The same for a page's markup: tags and their attributes stay as they are. */
export const markupToLatin = (markup: string): string => markup.replace(/[^<>]+(?=<|$)/g, toLatin);
