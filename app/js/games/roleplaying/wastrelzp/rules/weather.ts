/*
 * Drifts the sky between kinds of weather and, in hardcore games, wears the player down.
 * stepWeather keeps game.wx as a running blend that creeps towards game.wxTarget, and has
 * nextWeather pick a new target once game.time reaches game.wxNext. stepNeeds turns a frame's
 * seconds into game minutes, passes them to liveThrough, which raises the needs and tells the
 * warnings, and then may hurt the player by the worst of the three.
 */
import { clamp, lerp } from './core.ts';
import type { Game } from './game.ts';
import { hitActor } from './harm.ts';
import type { Weather } from './records.ts';

const wx = (name: string, cloud: number, dark: number, fog: number, haze: number, wind: number, rain = 0): Weather => ({
  name,
  cloud,
  dark,
  fog,
  haze,
  wind,
  rain,
});
export const WEATHER: readonly Weather[] = [
  wx('ясно', 0.18, 0, 0, 0.15, 0.25),
  wx('облачно', 0.55, 0.1, 0.03, 0.25, 0.4),
  wx('пасмурно', 0.9, 0.28, 0.08, 0.3, 0.5),
  wx('дождь', 1, 0.42, 0.16, 0.35, 0.65, 1),
  wx('туман с реки', 0.5, 0.12, 0.75, 0.6, 0.08),
  wx('пыльный ветер', 0.35, 0.16, 0.2, 0.95, 1),
];

export function nextWeather(game: Game): void {
  // The weights go by position, so they must keep the order of WEATHER. The present target drops
  // to 0.3, which makes a repeat rare but possible.
  const weights = [5, 4, 2, 1.6, 1.1, 0.9] as const;
  game.wxTarget = game.rng.weighted(
    WEATHER.map((one, at) => [one, one.name === game.wxTarget?.name ? 0.3 : weights[at]!] as const),
  );
  game.wxNext = game.time + game.rng.range(140, 420);
}

export function stepWeather(game: Game, dt: number): void {
  // A copy, because the lines below write into game.wx and would otherwise change the first entry
  // of WEATHER.
  game.wx ??= { ...WEATHER[0]! };
  if (game.wxNext === undefined || game.time >= game.wxNext) nextWeather(game);
  const target = game.wxTarget!;
  // A frame of 0.1 s closes 0.5% of the gap; the cap keeps a dt above 20 from overshooting the
  // target.
  const k = Math.min(1, 0.05 * dt);
  for (const key of ['cloud', 'dark', 'fog', 'haze', 'wind'] as const)
    game.wx[key] = lerp(game.wx[key], target[key], k);
  game.wx.rain = lerp(game.wx.rain ?? 0, target.rain ?? 0, k);
  // The name changes at once, while the numbers are still on their way.
  game.wx.name = target.name;
}

const warnings = {
  food: [
    'Есть хочется так, что вспомнили школьную котлету.',
    'Живот разговаривает с незнакомыми.',
    'Голод взялся за вас самих. Поешьте чего угодно.',
  ],
  water: [
    'Во рту пустыня. Река рядом, но вы её видели.',
    'Пить. Всё равно что. Нет, не всё равно.',
    'Вы сохнете на глазах, и это уже больно. Воды!',
  ],
  slp: [
    'Глаза закрываются без вашего ведома.',
    'Вы спите стоя. Лошади одобряют.',
    'Ноги спят, и вы об них бьётесь. Ложитесь сейчас же.',
  ],
} as const;

/** From here on it hurts, and each step on the way there is told. */
export const HURTS_FROM = 900;
const limits = [450, 750, HURTS_FROM] as const;

/** What a minute costs: on one's feet, while one waits, and in bed. */
const paces = {
  busy: { food: 0.42, water: 0.62, slp: 0.55 },
  idle: { food: 0.25, water: 0.35, slp: 0.4 },
  asleep: { food: 0.25, water: 0.35, slp: 0 },
} as const;

/** Hunger, thirst and tiredness of the hard way: each goes to 1000, and says so on its way. */
export function liveThrough(game: Game, minutes: number, how: keyof typeof paces): void {
  const { needs, player, hardcore } = game;
  if (!hardcore || player.dead) return;
  for (const key of ['food', 'water', 'slp'] as const) {
    const before = needs[key];
    needs[key] = clamp(before + minutes * paces[how][key], 0, 1000);
    for (const [at, text] of warnings[key].entries()) {
      const limit = limits[at]!;
      // Told only on crossing: 449 to 451 gives the first text, 451 to 453 none, and a leap from
      // 400 to 800 gives two.
      if (before < limit && needs[key] >= limit) game.msg(text, 'warn');
    }
  }
}

export function stepNeeds(game: Game, dt: number): void {
  const { needs, player, hardcore } = game;
  if (!hardcore || player.dead) return;
  liveThrough(game, dt * MINUTES_A_SECOND, 'busy');
  const worst = Math.max(needs.food, needs.water, needs.slp);
  // The chance grows with dt, so the hits come about once in four seconds at any frame rate.
  if (worst > HURTS_FROM && game.rng.chance(dt * 0.25)) hitActor(game, player, 3, { part: 'torso', pierce: 99 });
}

/** A day lasts forty-eight minutes. */
export const MINUTES_A_SECOND = 0.5;
