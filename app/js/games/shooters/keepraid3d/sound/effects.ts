/*
 * Describes the game's sounds as lists of synthesiser strokes, and as plain beeps for the speaker.
 * Both exported functions go by the name alone: shots are built from a factor in GUNS, other
 * effects come from the EFFECTS table, and a name found in neither is treated as a voice. So a new
 * voice needs no entry, but a misspelt effect is heard as a voice too. Strokes carry a start time
 * and may overlap; beeps are pairs of pitch and milliseconds, one after the other.
 */
import type { Stroke } from '#kits/games/strokes.ts';

/** How high somebody speaks; 1 is a guard. */
const VOICE_PITCH: Readonly<Record<string, number>> = {
  e_officer: 1.15,
  e_officer_die: 1.15,
  e_ss: 0.85,
  e_ss_die: 0.85,
  e_mutant_die: 0.6,
  e_die2: 1.08,
  e_die3: 0.94,
  e_brunwald: 0.7,
  e_brunwald_die: 0.7,
  e_vorschak: 1.3,
  e_vorschak_die: 1.3,
  e_tyrannor: 0.8,
  e_tyrannor_die: 0.8,
  e_haldrik: 0.75,
  e_haldrik_die: 0.75,
  e_grisla: 1.5,
  e_grisla_die: 1.5,
  e_morgrath: 0.6,
  e_morgrath_die: 0.6,
};

/**
 * The factor k of a shot, which raises its pitch. A name counts as a shot by having a factor here,
 * and 0 would read as none.
 */
const GUNS: Readonly<Record<string, number>> = {
  w_pistol: 1,
  w_mg: 1.15,
  w_chain: 0.85,
  e_pistol: 0.95,
  e_rifle: 1.25,
  e_chain: 0.8,
};

const bell = (f: number, at = 0, vol = 0.16): Stroke => ({
  f,
  at,
  dur: 0.08,
  index: 1.6,
  ratio: 3,
  vol,
  r: 0.25,
  idecay: 0.1,
});
/**
 * A tone that slides from one pitch to another. Mind the order: the start time comes before the
 * volume here, but after it in hiss.
 */
const thump = (f: number, to: number, dur: number, at = 0, vol = 0.5): Stroke => ({
  f,
  to,
  at,
  dur,
  vol,
  index: 0.6,
  r: 0.06,
});
const hiss = (f: number, to: number, dur: number, vol: number, at = 0, a = 0.01): Stroke => ({
  noise: true,
  f,
  to,
  dur,
  vol,
  at,
  a,
  r: 0.1,
});
/**
 * Notes start 0.07 apart and last 0.08, so they run into each other: 523 and 659 begin at 0 and
 * 0.07.
 */
const rising = (...notes: number[]): Stroke[] => notes.map((f, index) => bell(f, index * 0.07));

/** Everything that is neither a shot nor a voice. */
const EFFECTS: Readonly<Record<string, readonly Stroke[]>> = {
  u_switch: [thump(180, 70, 0.08), hiss(2400, 900, 0.05, 0.3), thump(120, 60, 0.1, 0.12)],
  u_nothing: [thump(110, 70, 0.07, 0, 0.35)],
  u_locked: [hiss(3200, 2600, 0.03, 0.35), hiss(2600, 2000, 0.03, 0.35, 0.09), thump(130, 90, 0.06, 0.09)],
  u_door_open: [hiss(320, 900, 0.55, 0.3, 0, 0.06), { f: 60, to: 88, dur: 0.55, index: 2, ratio: 0.5, vol: 0.18 }],
  u_door_close: [hiss(900, 300, 0.45, 0.28, 0, 0.04), thump(90, 40, 0.14, 0.46, 0.55)],
  u_pushwall: [hiss(260, 180, 1.6, 0.5, 0, 0.12), { f: 42, to: 36, dur: 1.6, index: 3, ratio: 0.37, vol: 0.3, a: 0.1 }],
  u_boom: [hiss(900, 90, 0.5, 0.9), thump(110, 28, 0.45, 0, 0.7)],
  u_glass: [hiss(5200, 3000, 0.12, 0.4), bell(2600, 0.02, 0.12), bell(3100, 0.06, 0.1), bell(2200, 0.11, 0.08)],
  e_pain: [{ f: 260, to: 170, dur: 0.12, index: 4, ratio: 1.5, wave: 'sawtooth', vol: 0.22 }],
  e_dog: [
    thump(420, 190, 0.07, 0, 0.4),
    hiss(1500, 700, 0.06, 0.3),
    thump(400, 180, 0.08, 0.17, 0.4),
    hiss(1500, 700, 0.06, 0.3, 0.17),
  ],
  e_bite: [thump(360, 150, 0.08, 0, 0.4), hiss(2200, 900, 0.07, 0.4)],
  e_dog_die: [{ f: 900, to: 380, dur: 0.35, index: 1, ratio: 2, vol: 0.25, r: 0.15 }],
  e_throw: [hiss(500, 1800, 0.18, 0.35)],
  e_fire: [hiss(400, 1500, 0.3, 0.5), { f: 90, to: 220, dur: 0.25, index: 3, vol: 0.2 }],
  e_rocket: [hiss(1800, 500, 0.4, 0.6), thump(140, 60, 0.2, 0, 0.5)],
  e_mecha: [
    { f: 70, to: 130, dur: 0.5, index: 6, ratio: 0.5, wave: 'sawtooth', vol: 0.25 },
    hiss(1200, 2600, 0.3, 0.3, 0.4),
  ],
  e_mecha_die: [hiss(900, 100, 0.7, 0.8), thump(160, 30, 0.6, 0, 0.6), hiss(2600, 600, 0.5, 0.4, 0.4)],
  w_knife: [hiss(1200, 3600, 0.1, 0.3)],
  p_hurt: [{ f: 190, to: 130, dur: 0.13, index: 4, ratio: 1.5, wave: 'sawtooth', vol: 0.28 }],
  p_die: [{ f: 240, to: 60, dur: 0.9, index: 4, ratio: 1.5, wave: 'sawtooth', vol: 0.3, r: 0.3 }],
  p_health: rising(523, 659),
  p_firstaid: rising(523, 659, 784),
  p_ammo: [hiss(2400, 1800, 0.03, 0.35), thump(240, 160, 0.05, 0.06, 0.3), hiss(3000, 2400, 0.03, 0.35, 0.1)],
  p_mg: [thump(160, 90, 0.08), ...rising(392, 523, 659)],
  p_chain: [thump(120, 60, 0.1), ...rising(330, 440, 554, 659)],
  p_key: rising(784, 988, 1175, 1568),
  p_treasure1: rising(1047, 1319),
  p_treasure2: rising(880, 1109, 1319),
  p_treasure3: rising(784, 988, 1175, 1319),
  p_treasure4: rising(659, 784, 988, 1319, 1568),
  p_life: rising(523, 659, 784, 1047, 1319, 1568),
  m_move: [thump(300, 240, 0.03, 0, 0.25)],
  m_select: [thump(220, 330, 0.06, 0, 0.3), bell(660, 0.04, 0.1)],
  m_back: [thump(260, 140, 0.07, 0, 0.3)],
  i_tick: [bell(880, 0, 0.07)],
  i_bonus: rising(659, 988),
};

/** A voice through a stone corridor: two syllables, or a cry that falls. */
function shout(name: string, pitch: number): Stroke[] {
  // Two registers: a pitch of 0.85 speaks from 140, while 1.15 or the default 1 speaks from 220.
  const base = pitch < 0.9 ? 140 : 220;
  const voice = { wave: 'sawtooth', ratio: 1.5, vol: 0.25 } as const;
  // At base 220 the cry falls from 308 to 110, over a breath of noise.
  if (name.includes('_die'))
    return [
      { ...voice, f: 1.4 * base, to: 0.5 * base, dur: 0.5, index: 3, r: 0.12 },
      { noise: true, f: 900, dur: 0.4, vol: 0.12 },
    ];
  // At base 220 the first syllable rises to 286; the second starts at 0.16, after a gap of 0.04,
  // and falls from 264 to 198.
  return [
    { ...voice, f: base, to: 1.3 * base, slide: 0.08, dur: 0.12, index: 4 },
    { ...voice, at: 0.16, f: 1.2 * base, to: 0.9 * base, dur: 0.14, index: 4, r: 0.08 },
  ];
}

/** A shot; k is higher for lighter weapons. */
const shot = (k: number, digi: boolean): Stroke[] =>
  digi
    ? [
        { noise: true, type: 'lowpass', f: 3500 * k, to: 300, dur: 0.12 / k, vol: 0.9, s: 0.4, r: 0.12 },
        { f: 120 * k, to: 40, dur: 0.1, vol: 0.6, r: 0.08, index: 0.5 },
      ]
    : [{ f: 300 * k, to: 60, dur: 0.12, index: 8, ratio: 3.3, vol: 0.35, idecay: 0.05 }];

/** What a synthesiser card makes of a sound. */
export function strokesOf(name: string, digi: boolean): readonly Stroke[] {
  const k = GUNS[name];
  // The table comes before shout, so p_die and e_dog_die keep their own strokes although their
  // names would make a cry.
  return k ? shot(k, digi) : (EFFECTS[name] ?? shout(name, VOICE_PITCH[name] ?? 1));
}

/** What the little speaker can say of it: each kind of sound has a figure of its own. */
export function beepsOf(name: string): readonly (readonly [number, number])[] {
  // The factor shifts only the first beep: 900 for w_pistol, 1125 for e_rifle.
  if (GUNS[name])
    return [
      [900 * GUNS[name], 12],
      [260, 14],
      [620, 12],
      [160, 18],
      [90, 20],
    ];
  // Asked before EFFECTS, unlike in strokesOf, so p_die and e_mecha_die share this fall with the
  // voices.
  if (name.includes('_die'))
    return [
      [520, 40],
      [420, 40],
      [330, 50],
      [220, 60],
      [140, 80],
    ];
  // Shouts have no entry in the table and get two beeps, the second one higher.
  const parts = EFFECTS[name] ?? [
    { f: 300, dur: 0.08 },
    { f: 420, dur: 0.1 },
  ];
  return parts.flatMap(({ f = 400, to, dur }) => {
    // Start times are ignored, as the beeps follow one another. Each takes half the stroke's
    // length, since a slide makes two: u_nothing, from 110 to 70 over 0.07, becomes 35
    // milliseconds at each pitch. The cap of 90 shortens long strokes, such as the 1.6 of
    // u_pushwall.
    const milliseconds = Math.min(90, dur * 500);
    return to
      ? ([
          [f, milliseconds],
          [to, milliseconds],
        ] as const)
      : ([[f, milliseconds]] as const);
  });
}
