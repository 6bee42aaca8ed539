/**
 * Holds the formations and mentalities a side can choose and turns a choice into numbers.
 * Positions run from -1 to 1 on both axes, with the own goal at negative x, so one table can serve
 * a side on either half or a small drawing. getTacticalBonus looks up the own plan, compares it
 * with the opponent's id and merges the outcome with the mentality's factors. The tables are
 * shared constants: lookups hand out the entries themselves, which callers must not change.
 */
export interface Slot {
  role: 'GK' | 'DF' | 'MF' | 'FW';
  x: number;
  y: number;
}
export interface Formation {
  /**
   * The keeper comes first, then the lines from back to front. All five formations hold the very
   * same keeper object.
   */
  slots: readonly Slot[];
  /** Whom it beats, and who beats it. */
  counters: string;
  weakTo: string;
  about: string;
}

const keeper: Slot = { role: 'GK', x: -0.95, y: 0 };
/** A line of players beside each other: where it stands, and how wide. */
const line = (role: Slot['role'], count: number, x: number, width: number, bow = 0): Slot[] =>
  Array.from({ length: count }, (_, at) => {
    // Spreads the players evenly from -1 to 1; a single player gets 0, since the division would
    // otherwise be 0 / 0. Four players with width 0.66 stand at y -0.66, -0.22, 0.22 and 0.66.
    // With x -0.63 and bow 0.05 the outer two move up to -0.58, the inner two to about -0.61.
    const share = count === 1 ? 0 : (2 * at) / (count - 1) - 1;
    return { role, x: x + bow * Math.abs(share), y: share * width };
  });

/** Each beats one and is beaten by one: the picture that one draws before the match is worth something. */
export const FORMATIONS: Readonly<Record<string, Formation>> = {
  '4-4-2': {
    slots: [
      keeper,
      ...line('DF', 4, -0.63, 0.66, 0.05),
      ...line('MF', 2, -0.26, 0.22),
      ...line('MF', 2, 0.01, 0.7),
      ...line('FW', 2, 0.22, 0.2),
    ],
    counters: '3-5-2',
    weakTo: '4-5-1',
    about: 'Две прямые линии. Ровная игра, ровные шансы.',
  },
  '4-3-3': {
    slots: [
      keeper,
      ...line('DF', 4, -0.65, 0.6, 0.05),
      ...line('MF', 3, -0.22, 0.36),
      ...line('FW', 3, 0.26, 0.68, -0.04),
    ],
    counters: '5-3-2',
    weakTo: '3-5-2',
    about: 'Три нападающих растягивают оборону по краям.',
  },
  '3-5-2': {
    slots: [keeper, ...line('DF', 3, -0.66, 0.42), ...line('MF', 5, -0.2, 0.8, 0.07), ...line('FW', 2, 0.26, 0.2)],
    counters: '4-3-3',
    weakTo: '4-4-2',
    about: 'Пятеро в середине. Мяч ваш, фланги чужие.',
  },
  '5-3-2': {
    slots: [keeper, ...line('DF', 5, -0.67, 0.76, 0.12), ...line('MF', 3, -0.31, 0.42), ...line('FW', 2, 0.13, 0.22)],
    counters: '4-5-1',
    weakTo: '4-3-3',
    about: 'Пятеро сзади, двое впереди, остальное бегом.',
  },
  '4-5-1': {
    slots: [
      keeper,
      ...line('DF', 4, -0.63, 0.66, 0.05),
      ...line('MF', 2, -0.22, 0.24),
      ...line('MF', 3, 0.05, 0.66, 0.02),
      ...line('FW', 1, 0.31, 0),
    ],
    counters: '4-4-2',
    weakTo: '5-3-2',
    about: 'Впереди один. Ему обещали, что подойдут.',
  },
};

export interface Mentality {
  name: string;
  speedBonus: number;
  tackleBonus: number;
  shotBonus: number;
  shiftX: number;
  pressRadius: number;
  about: string;
}

export const MENTALITIES: Readonly<Record<string, Mentality>> = {
  defensive: {
    name: 'От обороны',
    speedBonus: 0.99,
    tackleBonus: 1.14,
    shotBonus: 0.93,
    shiftX: -46,
    pressRadius: 105,
    about: 'Стоим низко, отбираем чаще, бьём реже.',
  },
  balanced: {
    name: 'Равновесие',
    speedBonus: 1,
    tackleBonus: 1,
    shotBonus: 1,
    shiftX: 0,
    pressRadius: 140,
    about: 'Ни туда, ни сюда. Зато вовремя.',
  },
  attacking: {
    name: 'Атака',
    speedBonus: 1.02,
    tackleBonus: 0.95,
    shotBonus: 1.07,
    shiftX: 44,
    pressRadius: 160,
    about: 'Линии выше, удары точнее, сзади сквозняк.',
  },
  pressing: {
    name: 'Прессинг',
    speedBonus: 1.04,
    tackleBonus: 1.07,
    shotBonus: 0.97,
    shiftX: 22,
    pressRadius: 225,
    about: 'Отбираем сразу и везде. Ноги кончатся к семидесятой.',
  },
};

const fallback = { formation: '4-4-2', mentality: 'balanced' };
/**
 * An unknown id, such as one from an old record, gives 4-4-2.
 */
export const formationOf = (id: string): Formation => FORMATIONS[id] ?? FORMATIONS[fallback.formation]!;
export const mentalityOf = (id: string): Mentality => MENTALITIES[id] ?? MENTALITIES[fallback.mentality]!;

export interface TacticalBonus {
  formationEdge: number;
  speedMult: number;
  tackleMult: number;
  shotMult: number;
  shiftX: number;
  pressRadius: number;
}

/** What a plan is worth against another one. */
export function getTacticalBonus(ownFormation: string, oppFormation: string, mentalityId: string): TacticalBonus {
  const own = formationOf(ownFormation);
  // The edge is found by comparing ids, so an unknown opponent must first become 4-4-2, just as
  // formationOf would treat it.
  const other = Object.hasOwn(FORMATIONS, oppFormation) ? oppFormation : fallback.formation;
  const { speedBonus, tackleBonus, shotBonus, shiftX, pressRadius } = mentalityOf(mentalityId);
  // The winning side gets 1.09 and the losing one 0.93, because counters and weakTo mirror each
  // other across the table. A new formation has to keep that pairing.
  const formationEdge = own.counters === other ? 1.09 : own.weakTo === other ? 0.93 : 1;
  // For 3-5-2 against 4-3-3 with pressing, the edge is 1.09, speed 1.04 * 1.03 = 1.071, tackles
  // 1.07 * 1.09 = 1.166 and shots 0.97 * 1.09 = 1.057. A losing plan costs tackles and shots but
  // no speed.
  return {
    formationEdge,
    speedMult: speedBonus * (formationEdge > 1 ? 1.03 : 1),
    tackleMult: tackleBonus * formationEdge,
    shotMult: shotBonus * formationEdge,
    shiftX,
    pressRadius,
  };
}
