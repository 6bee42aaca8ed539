import type { Speech } from '#kits/games/speech.ts';
import type { Line, Words } from '#kits/games/words.ts';
import type { World } from '../rules/world.ts';
import { type createAudio, hasSound, type Title } from './audio.ts';

type Audio = ReturnType<typeof createAudio>;
const women = /^(Кира|Зоя|Kira|Zoya)/;
const watchman = /^(Вахтёр|Вы, голосом|Watchman|The watchman|You, in)/;

/** Plays what the last step was heard by, from where it came. */
export function hear(world: World, audio: Audio, stepLength: number): void {
  const { player } = world;
  for (const { name, x, z } of world.sounds) {
    if (!hasSound(name)) continue;
    if (x === undefined || z === undefined) {
      audio.play(name);
      continue;
    }
    const [dx, dz] = [x - player.x, z - player.z];
    const distance = Math.hypot(dx, dz);
    const side = distance > 0.3 ? (dx * Math.cos(player.angle) + dz * Math.sin(player.angle)) / distance : 0;
    // A wall between takes half of it away.
    const level = world.sees(player.x, player.z, x, z) ? 1 : 0.5;
    audio.play(name, { distance, side, level });
  }
  // What goes on needs no more than a few looks a second.
  if (Math.floor(world.time * 5) !== Math.floor((world.time - stepLength) * 5)) surround(world, audio);
}

function surround(world: World, audio: Audio): void {
  const { player, flags } = world;
  const near = (x: number, z: number, reach: number) => Math.max(0, 1 - Math.hypot(x - player.x, z - player.z) / reach);
  const isFirst = world.level.number === 0;
  const isBoiling = isFirst && flags.has('boiling') && !flags.has('boiled') && !flags.has('accident');
  const isHome = world.roomId === 'home';
  audio.loop('hum', isFirst ? near(4.6, 3.5, 13) ** 2 * 0.6 : 0);
  audio.loop('boil', isBoiling ? near(26.3, 5.7, 12) * 0.4 : 0);
  audio.loop('generator', !isFirst && flags.has('running') ? near(48, 21.5, 26) * 0.35 : 0);
  audio.loop('after-lunch', isHome ? 0.9 : 0);
  audio.music(isHome ? undefined : titleOf(world));
}

function titleOf({ arena, flags, level }: World): Title {
  if (arena) return 'fight';
  if (level.number === 1) return 'sector';
  return flags.has('accident') ? 'alarm' : 'corridor';
}

/** Whoever has a name in the line also has a voice, if the machine has one to lend. */
export function speak(speech: Speech, line: Line, { say, language }: Words): void {
  const [, who = '', words] = /^([^:«"]+): [«"](.+)[»"]$/.exec(say(line)) ?? [];
  if (!words) return;
  speech.hush();
  const isWatchman = watchman.test(who);
  const key = isWatchman ? 'watchman' : who;
  speech.say(words, { key, language, sex: women.test(who) ? 'woman' : 'man', pitch: isWatchman ? 0.7 : 1 });
}
