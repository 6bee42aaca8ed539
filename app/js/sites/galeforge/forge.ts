/** A rune as the forge shows it. */
export interface Rune {
  id: string;
  name: string;
  lvl: number;
  weapon: string;
  armor: string;
  shield: string;
}

export interface Runeword {
  id: string;
  name: string;
  runeIds: readonly string[];
  runeNames: readonly string[];
  types: readonly string[];
  bases: string;
  sockets: number;
  /**
   * The highest lvl among the word's runes: levels 13, 21 and 5 give 21. A rune that cannot be
   * found counts as 1.
   */
  rlvl: number;
  lines: readonly string[];
  note: string;
}

export interface Evaluation {
  exact: Runeword | undefined;
  /** The runes make a word, but not in this base. */
  wrongBase: Runeword | undefined;
  /**
   * Keeps slot order and repeats but drops unknown ids, so it can be shorter than the slotted
   * list.
   */
  runeObjs: Rune[];
}

/** All runes of the game; none while it is not there. */
export function runes(): Rune[] {
  // Read anew on each call, so runes appear as soon as the game's global is set.
  const { RUNES = [], statText } = window.Duskmire2 ?? {};
  if (!statText) return [];
  const textOf = (stats: Readonly<Record<string, unknown>>) =>
    Object.entries(stats ?? {})
      .map(([key, value]) => statText(key, value))
      .filter(Boolean)
      .join(', ');
  return RUNES.map(([id, name, lvl, weapon, armour, shield]) => ({
    id,
    name,
    lvl,
    weapon: textOf(weapon),
    armor: textOf(armour),
    shield: textOf(shield),
  }));
}

export function runewords(
  notes: Readonly<Record<string, string>>,
  baseTypes: readonly { id: string; label: string }[],
): Runeword[] {
  const { RUNEWORDS = [], statLines } = window.Duskmire2 ?? {};
  const known = runes();
  // Both the stat formatter and the runes are required; without either the list is empty rather
  // than half filled.
  if (!statLines || known.length === 0) return [];
  const runeOf = (id: string) => known.find((rune) => rune.id === id);
  const labelOf = (type: string) => baseTypes.find(({ id }) => id === type)?.label ?? type;
  // Seven or more types collapse into one fixed phrase for bases, while up to six are listed by
  // label, or by raw id if no label exists.
  return RUNEWORDS.map(({ id, name, runes: runeIds, types, stats }) => ({
    id,
    name,
    runeIds,
    runeNames: runeIds.map((rune) => runeOf(rune)?.name ?? rune),
    types,
    bases: types.length > 6 ? 'Любое оружие ближнего боя' : types.map(labelOf).join(', '),
    sockets: runeIds.length,
    rlvl: Math.max(...runeIds.map((rune) => runeOf(rune)?.lvl ?? 1)),
    lines: statLines(stats),
    note: notes[id] ?? '',
  }));
}

/** What these runes make in this base, in this order. */
export function evaluate(slotted: readonly string[], base: string, words: readonly Runeword[]): Evaluation {
  // Compares position by position, so the same runes in another order do not match. The length
  // check stops a short word from matching the start of a longer row. Several words may share a
  // rune sequence, hence a filter with the base tested afterwards.
  const made = words.filter(
    ({ runeIds }) => runeIds.length === slotted.length && runeIds.every((id, index) => id === slotted[index]),
  );
  const exact = made.find(({ types }) => types.includes(base));
  const known = runes();
  // wrongBase is set only when exact is not; both undefined means the runes make no word.
  return {
    exact,
    wrongBase: exact ? undefined : made[0],
    runeObjs: slotted.flatMap((id) => known.find((rune) => rune.id === id) ?? []),
  };
}
