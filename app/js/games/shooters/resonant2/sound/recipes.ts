/*
 * Gives every sound name of the game a way to make it, in one of four forms. A plain string names
 * a sound of the machine, a pair adds settings such as pitch to that name, a list of objects
 * describes tones and noises with their start times, and a function builds samples from a Sampler.
 * The functions serve for long sounds that the director keeps looping: hum, reactor and
 * after_lunch. The names on the left are the game's own and may differ from the machine's, as
 * night stands for crickets and water for stream.
 */
import type { Recipe } from '#kits/games/sound-card.ts';
import type { Sampler } from '#lib/music/samples.ts';

/** After lunch, at the neighbours': a stove that cools down, two sparrows, and somebody who nearly says something. */
const afterLunch = (s: Sampler) => {
  // The stove is the floor of the mix and sets its length of 14 seconds, so whatever is laid over
  // it has to start and end before that. The lowpass at 300 leaves a dull rumble of the noise,
  // which keeps the ticks and chirps clear above it.
  const stove = s.biquad(s.noise(14, 0.05), { type: 'lowpass', at: 300 });
  // A click of 12 milliseconds whose level falls in a straight line, 1 at the start, 0.5 after 6
  // milliseconds and 0 at the end, so it doesn't break off with a step. The result is what s.mix
  // takes: samples, start in seconds, level. Without as const it would be an array of mixed types
  // and no longer a triple.
  const tick = (at: number) => [s.noise(0.012, (time) => 1 - time / 0.012), at, 0.09] as const;
  // One sparrow's note of 0.07 seconds. The sine of time * 90 passes through about one full turn
  // in that time (0.07 * 90 = 6.3), so a pitch of 4100 rises to 4600, drops to 3600 and comes
  // back. The level is half a sine, 0 at both ends and 1 at 0.035 seconds, which lets the note
  // swell and fade without a click.
  const chirp = (at: number, pitch: number) =>
    [
      s.tone(
        0.07,
        (time) => pitch + Math.sin(time * 90) * 500,
        (time) => Math.sin((time / 0.07) * Math.PI),
      ),
      at,
      0.07,
    ] as const;
  // Start times are uneven so that the loop doesn't sound like a clock. The chirps at 2.1 and 2.25
  // form a pair, with 0.08 seconds of quiet between them, and so do those at 10.4 and 10.55. The
  // last tick starts at 12.1, well inside the 14 seconds. The level asked for is 0.34, below the
  // 0.5 of hum and reactor.
  return s.norm(
    s.mix(
      stove,
      tick(1.3),
      tick(3.9),
      tick(7.2),
      tick(9.6),
      tick(12.1),
      chirp(2.1, 4100),
      chirp(2.25, 4300),
      chirp(5.6, 3700),
      chirp(10.4, 4200),
      chirp(10.55, 4050),
    ),
    0.34,
  );
};

/**
 * The second tone is 110.5 and not 110, so it beats slowly against the overtone of the 55 saw,
 * once in two seconds. Both tones fit the 4 second loop in whole turns, 220 and 442, so their ends
 * meet without a jump. If you change a pitch or the length, keep their product a whole number.
 */
const hum = (s: Sampler) =>
  s.norm(
    s.biquad(
      s.mix([s.tone(4, 55, 1, 'saw'), 0, 0.4], [s.tone(4, 110.5, 1, 'triangle'), 0, 0.3], [s.noise(4), 0, 0.08]),
      { type: 'lowpass', at: 420 },
    ),
    0.5,
  );

/** Every sound of the game by its name; those that are not in the machine's own list are struck as they play. */
export const recipes = {
  // ── Feet ──
  step_concrete: ['stepStone', {}],
  step_tile: ['stepFloor', { pitch: 1.1 }],
  step_wood: 'stepWood',
  step_carpet: 'stepCarpet',
  step_metal: 'stepMetal',
  step_sand: ['stepSnow', { pitch: 0.8 }],
  step_dirt: 'stepGrass',
  step_water: 'stepWater',
  jump: 'cloth',
  land: ['bodyFall', { pitch: 1.3 }],
  splash: 'splash',
  // ── Hands ──
  grab: 'cloth',
  throw: 'whoosh',
  drop_prop: ['knock', { pitch: 0.7 }],
  use_deny: [{ f: 170, dur: 0.06, vol: 0.16, wave: 'square', index: 0 }],
  button: 'switch',
  switch: 'switch',
  pickup: [
    { f: 620, dur: 0.05, vol: 0.15 },
    { at: 0.06, f: 930, dur: 0.09, vol: 0.15 },
  ],
  pickup_health: [
    { f: 520, to: 700, dur: 0.12, vol: 0.15 },
    { at: 0.12, f: 780, dur: 0.14, vol: 0.13 },
  ],
  pickup_big: [
    { f: 440, dur: 0.08, vol: 0.17, index: 1 },
    { at: 0.09, f: 660, dur: 0.08, vol: 0.17, index: 1 },
    { at: 0.18, f: 880, dur: 0.22, vol: 0.17, index: 1 },
  ],
  cache: [
    { f: 523, dur: 0.12, vol: 0.14, ratio: 3.5, r: 0.4 },
    { at: 0.12, f: 659, dur: 0.12, vol: 0.14, ratio: 3.5, r: 0.4 },
    { at: 0.24, f: 784, dur: 0.12, vol: 0.14, ratio: 3.5, r: 0.4 },
    { at: 0.36, f: 1046, dur: 0.3, vol: 0.14, ratio: 3.5, r: 0.7 },
  ],
  charge: [{ f: 900, to: 1060, dur: 0.07, vol: 0.08, wave: 'triangle' }],
  hurt: 'hurt',
  drown: 'bubbles',
  player_dies: ['bodyFall', { pitch: 0.8 }],
  squad: [
    { f: 1400, dur: 0.05, vol: 0.1 },
    { at: 0.08, f: 1400, dur: 0.05, vol: 0.1 },
  ],
  // ── Things ──
  door: 'doorOpen',
  door_locked: 'lock',
  unlock: ['lock', { pitch: 1.4 }],
  field: [{ f: 240, to: 90, dur: 0.4, vol: 0.2, wave: 'sawtooth', index: 1 }],
  lift: 'lift',
  fridge: 'doorCreak',
  soda: ['clang', { pitch: 0.8 }],
  hit_wood: 'knock',
  hit_metal: 'clang',
  hit_glass: ['glass', { pitch: 1.4 }],
  hit_paper: ['knock', { pitch: 0.6 }],
  hit_melon: 'splat',
  break_wood: 'crash',
  break_glass: 'glass',
  break_metal: ['crash', { pitch: 1.3 }],
  break_paper: 'tear',
  break_melon: 'splat',
  explosion: 'blast',
  power_up: 'charge',
  alarm: 'alarm',
  thunder: 'thunder',
  valve: ['doorCreak', { pitch: 0.6 }],
  bell: 'bell',
  ding: 'ding',
  shush: [{ noise: true, type: 'highpass', f: 3800, dur: 0.55, vol: 0.22, a: 0.06, s: 0.8, r: 0.2 }],
  light: [{ noise: true, type: 'lowpass', f: 900, dur: 0.5, vol: 0.3, a: 0.1, s: 0.6, r: 0.3 }],
  hiss: [{ noise: true, type: 'highpass', f: 2600, dur: 0.7, vol: 0.24, a: 0.02, s: 0.5, r: 0.5 }],
  page: 'writing',
  tape: 'rewind',
  thumper: ['blast', { pitch: 0.5 }],
  // ── Weapons ──
  draw: 'cloth',
  swing: 'swish',
  thump: 'punch',
  clank: 'clang',
  empty: 'click',
  shell: ['click', { pitch: 0.7 }],
  fire_pistol: 'shot',
  fire_shotgun: ['rifle', { pitch: 0.7 }],
  fire_pulsar: [
    { f: 1500, to: 280, dur: 0.07, vol: 0.2, wave: 'sawtooth', index: 2 },
    { noise: true, f: 2400, to: 500, dur: 0.06, vol: 0.35 },
  ],
  fire_turret: ['shot', { pitch: 1.5 }],
  fire_gunship: [{ f: 900, to: 180, dur: 0.08, vol: 0.24, wave: 'sawtooth', index: 3 }],
  fire_buggy: [{ f: 1200, to: 240, dur: 0.11, vol: 0.26, wave: 'square', index: 2 }],
  fire_sniper: ['rifle', { pitch: 0.9 }],
  rpg: ['whoosh', { pitch: 0.5 }],
  reload_pistol: 'reload',
  reload_shotgun: ['reload', { pitch: 0.8 }],
  reload_pulsar: ['reload', { pitch: 1.2 }],
  grenade_bounce: ['coin', { pitch: 0.4 }],
  ricochet: 'ricochet',
  gg_dry: [{ f: 120, to: 60, dur: 0.18, vol: 0.22, wave: 'sawtooth', index: 1 }],
  gg_pull: [{ f: 90, to: 180, dur: 0.2, vol: 0.2, wave: 'sawtooth', index: 2, ratio: 0.5 }],
  gg_grab: [
    { f: 140, to: 420, dur: 0.16, vol: 0.26, wave: 'sawtooth', index: 1.5 },
    { at: 0.14, f: 420, dur: 0.12, vol: 0.14, wave: 'triangle' },
  ],
  gg_drop: [{ f: 380, to: 110, dur: 0.2, vol: 0.22, wave: 'sawtooth', index: 1 }],
  gg_punt: [
    { f: 700, to: 50, dur: 0.28, vol: 0.36, wave: 'sawtooth', index: 3, ratio: 0.5 },
    { noise: true, f: 1200, to: 140, dur: 0.24, vol: 0.5 },
  ],
  gg_zap: 'zap',
  zap: 'zap',
  saw_cut: ['drill', { seconds: 0.3, pitch: 1.6 }],
  pulsar_ball: [{ f: 300, to: 1100, dur: 0.3, vol: 0.24, wave: 'triangle', index: 3, ratio: 0.25 }],
  ball_bounce: [{ f: 1300, to: 900, dur: 0.07, vol: 0.14, index: 3, ratio: 1.4 }],
  ball_explode: [
    { f: 1800, to: 60, dur: 0.6, vol: 0.34, wave: 'triangle', index: 4, ratio: 0.5 },
    { noise: true, f: 3000, to: 200, dur: 0.5, vol: 0.4 },
  ],
  lurepod_splat: 'splat',
  lurepod_call: ['squeak', { pitch: 0.7 }],
  // ── The Concord ──
  radio: [
    { noise: true, f: 2600, dur: 0.12, vol: 0.16 },
    { at: 0.1, f: 1900, dur: 0.05, vol: 0.09 },
  ],
  radio_off: [
    { f: 1200, dur: 0.5, vol: 0.09 },
    { at: 0.55, noise: true, f: 2600, dur: 0.2, vol: 0.16 },
  ],
  man_dies: 'bodyFall',
  machine_dies: ['crash', { pitch: 0.8 }],
  turret_alert: [
    { f: 1000, dur: 0.08, vol: 0.14 },
    { at: 0.12, f: 1400, dur: 0.12, vol: 0.14 },
  ],
  turret_tips: ['clang', { pitch: 0.7 }],
  turret_dies: 'crash',
  whirlpin: [{ f: 500, to: 1500, dur: 0.5, vol: 0.12, wave: 'sawtooth', index: 1 }],
  whirlpin_cut: ['drill', { seconds: 0.2, pitch: 2 }],
  scanner_flash: 'camera',
  dropship_drop: ['doorSlam', { pitch: 0.6 }],
  gunship_spins: ['drill', { seconds: 0.7, pitch: 0.7 }],
  // ── Those who bite ──
  zombie_idle: [{ f: 82, to: 68, dur: 0.9, vol: 0.22, index: 3, ratio: 0.51, a: 0.2 }],
  zombie_alert: [{ f: 100, to: 150, dur: 0.7, vol: 0.28, index: 4, ratio: 0.51, a: 0.1 }],
  zombie_hit: [{ f: 150, to: 90, dur: 0.35, vol: 0.28, index: 4, ratio: 0.52 }],
  zombie_dies: [{ f: 130, to: 44, dur: 0.9, vol: 0.26, index: 4, ratio: 0.51 }],
  // The voice: Eugene of accounts, on the day of the report.
  fastzombie_alert: 'scream',
  fastzombie_hit: ['growl', { pitch: 1.7 }],
  fastzombie_leap: ['scream', { pitch: 1.3 }],
  claw: 'slap',
  leapmite_alert: [
    { f: 1300, to: 2200, dur: 0.12, wave: 'square', vol: 0.08 },
    { at: 0.14, f: 1500, to: 2500, dur: 0.1, wave: 'square', vol: 0.08 },
  ],
  leapmite_leap: [{ f: 800, to: 2600, dur: 0.3, wave: 'sawtooth', index: 3, ratio: 0.5, vol: 0.1 }],
  leapmite_dies: 'squeak',
  sandmite_alert: [{ f: 420, to: 900, dur: 0.4, vol: 0.16, wave: 'sawtooth', index: 3, ratio: 0.37 }],
  sandmite_fly: [{ f: 190, to: 260, dur: 0.8, vol: 0.16, wave: 'sawtooth', index: 2, ratio: 0.13 }],
  sandmite_dies: ['squeak', { pitch: 0.5 }],
  sandguard_roar: 'roar',
  sandguard_dies: ['roar', { pitch: 0.6 }],
  barnacle_grab: ['gulp', { pitch: 0.6 }],
  barnacle_bite: ['bite', { pitch: 0.6 }],
  barnacle_spit: 'cork',
  barnacle_dies: 'splat',
  pippet: [
    { f: 700, to: 1100, dur: 0.09, vol: 0.13, wave: 'triangle' },
    { at: 0.12, f: 900, to: 1400, dur: 0.12, vol: 0.13, wave: 'triangle' },
  ],
  // ── Vehicles ──
  vehicle_in: 'engineStart',
  vehicle_out: 'doorClose',
  vehicle_hit: ['crash', { pitch: 0.7 }],
  vehicle_land: ['bodyFall', { pitch: 0.6 }],
  // ── What goes on ──
  hum,
  after_lunch: afterLunch,
  engine: 'engine',
  rain: 'rain',
  wind: 'wind',
  sea: 'sea',
  water: 'stream',
  fire: 'fire',
  night: 'crickets',
  // Built like hum, but from two saws and without noise. In 4 seconds they make 240 and 361 whole
  // turns, so the loop closes on itself. The overtones at 180 and 180.5 lie half a turn per second
  // apart, which gives a slow throb.
  reactor: (s: Sampler) =>
    s.norm(
      s.biquad(s.mix([s.tone(4, 60, 1, 'saw'), 0, 0.5], [s.tone(4, 90.25, 1, 'saw'), 0, 0.3]), {
        type: 'lowpass',
        at: 500,
      }),
      0.5,
    ),
} satisfies Record<string, Recipe>;

/**
 * Because the table is checked with satisfies, this is the exact list of names and not just
 * string. The director's beds are typed with it, so renaming 'sea' here stops that list from
 * compiling until it is changed too.
 */
export type SoundName = keyof typeof recipes;
