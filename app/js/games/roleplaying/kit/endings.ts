/** The gender of a Russian noun; `p` is the plural. */
export type Gender = 'm' | 'f' | 'n' | 'p';
export type Forms = Readonly<Record<Gender, string>>;

/** The four forms of an adjective that is given in the masculine: «ржавый», «ржавая», «ржавое», «ржавые». */
export function adj(masculine: string): Forms {
  const stem = masculine.slice(0, -2);
  const ending = masculine.slice(-2);
  const last = stem.at(-1) ?? '';
  const isVelar = 'гкхжшчщ'.includes(last);
  const isHushing = 'жшчщ'.includes(last);
  const forms = (f: string, n: string, p: string) => ({ m: masculine, f: stem + f, n: stem + n, p: stem + p });
  if (ending === 'ой') return forms('ая', 'ое', isVelar ? 'ие' : 'ые');
  if (ending === 'ый') return forms('ая', 'ое', 'ые');
  return isVelar ? forms('ая', isHushing ? 'ее' : 'ое', 'ие') : forms('яя', 'ее', 'ие');
}

/** A short participle or adjective: `short('сломан', 'f')` is «сломана». */
export const short = (masculine: string, gender: Gender): string =>
  masculine + { m: '', f: 'а', n: 'о', p: 'ы' }[gender];
