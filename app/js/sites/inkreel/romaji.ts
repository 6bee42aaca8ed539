import { capital } from '#lib/capital.ts';

/** How a system writes what stands before a vowel; those of `soft` take я, ю and ё after them. */
interface System {
  hard: Readonly<Record<string, string>>;
  soft: Readonly<Record<string, string>>;
  /** After a consonant. */
  e: string;
  finish?(word: string): string;
}

const common = {
  k: 'к',
  g: 'г',
  s: 'с',
  t: 'т',
  d: 'д',
  n: 'н',
  h: 'х',
  f: 'ф',
  b: 'б',
  p: 'п',
  m: 'м',
  r: 'р',
  w: 'в',
  ts: 'ц',
  // No Japanese letters, but names have them.
  v: 'в',
  l: 'л',
  c: 'к',
  q: 'к',
  x: 'кс',
};
const byEar: System = { hard: { ...common, z: 'з', sh: 'ш', ch: 'ч', j: 'дж' }, soft: {}, e: 'е' };
const pegs: Record<string, string> = { м: 'б', н: 'д', М: 'Б', Н: 'Д' };

const systems: Record<string, System> = {
  polivanov: { hard: { ...common, z: 'дз' }, soft: { sh: 'с', ch: 'т', j: 'дз' }, e: 'э' },
  popular: byEar,
  videosalon: { ...byEar, finish: (word) => word.replace(/[мн]/g, (letter) => pegs[letter] ?? letter) },
};

const hardVowels: Record<string, string> = { a: 'а', i: 'и', u: 'у', o: 'о' };
const softVowels: Record<string, string> = { a: 'я', i: 'и', u: 'ю', o: 'ё' };
const plain: Record<string, string> = {
  ā: 'a',
  ī: 'i',
  ū: 'u',
  ē: 'e',
  ō: 'o',
  â: 'a',
  î: 'i',
  û: 'u',
  ê: 'e',
  ô: 'o',
};

/** A consonant that is doubled, an `n` that ends a syllable, or what stands before a vowel with the vowel itself. */
const piece =
  /([kgsztdhfbpmrc])(?=\1|ch|sh)(?!sh|ch)|n'?(?![aeiouyn'])|n'|(sh|ch|ts|[kgsztdnhfbpmrwjvlcqx])?(y?)([aeiou])|[a-z']/g;

/** One Japanese word in Russian letters, all of them small. Long vowels are written like short ones. */
function romajiWord(word: string, system = 'polivanov'): string {
  const { hard, soft, e, finish } = systems[system] ?? systems.polivanov!;
  const letters = word.toLowerCase().replace(/[^a-z']/g, (letter) => plain[letter] ?? '');
  let result = '';
  for (const { 0: whole, 1: doubled, 2: onset = '', 3: y = '', 4: vowel, index } of letters.matchAll(piece)) {
    if (doubled) {
      const next = letters.slice(index + 1, index + 3);
      result += (hard[next] ?? soft[next] ?? hard[doubled] ?? soft[doubled] ?? '').slice(0, 1);
    } else if (vowel) {
      const isSoft = y !== '' || onset in soft;
      const before = letters.charAt(index - 1);
      const next = letters.charAt(index + 1);
      if (whole === 'ye') result += 'е';
      else if (vowel === 'e') result += (hard[onset] ?? soft[onset] ?? '') + (onset ? e : 'э');
      else if (whole === 'i' && (/[aeou]/.test(before) ? next !== 'i' : before === 'i' && !next)) result += 'й';
      else if (whole === 'wo') result += 'о';
      else result += (hard[onset] ?? soft[onset] ?? '') + (isSoft ? softVowels : hardVowels)[vowel];
    } else if (whole === "n'") result += 'нъ';
    else if (whole === 'n') result += /[bpm]/.test(letters.charAt(index + 1)) ? 'м' : 'н';
    else result += hard[whole] ?? soft[whole] ?? '';
  }
  return finish?.(result) ?? result;
}

const japanese = /[A-Za-zĀāĪīŪūĒēŌōÂâÎîÛûÊêÔô']+/g;

/** All Latin words of a text in Russian letters. */
export const romajiToCyr = (text: string, system = 'polivanov'): string =>
  text.replace(japanese, (word) => {
    const written = romajiWord(word, system);
    const isName = word.charAt(0) !== word.charAt(0).toLowerCase();
    return isName ? capital(written) : written;
  });
