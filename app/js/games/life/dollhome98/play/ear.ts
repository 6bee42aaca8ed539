/*
 * Decides on every call of listen what the town should sound like, from the clock, the camera and
 * what the sims are doing. Music and the hourly sound come first, then the background loops; these
 * go on while the game is paused or seen from far off, whereas people, cars and strays fall
 * silent. Each source keeps the time at which it is next due, measured on ui.time, so listen can
 * be called as often as one likes. Sounds with a place go through play, which fades them with
 * distance.
 */
import type { Sim } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import type { SoundName, Title } from './sounds.ts';

/** What one hears of a movement: a sound about every so many seconds. */
const heard: Readonly<Record<string, readonly [every: number, ...sounds: SoundName[]]>> = {
  walk: [0.9, 'step'],
  run: [0.5, 'step'],
  eat: [2.6, 'bite', 'plate'],
  eatStand: [2.4, 'bite'],
  feed: [3, 'plate'],
  drink: [3, 'gulp'],
  sleep: [6, 'snore'],
  sleepFloor: [5, 'snore'],
  sitWatch: [5, 'tv'],
  cheerSit: [5, 'cheer'],
  read: [8, 'pages'],
  readStand: [8, 'pages'],
  readLie: [9, 'pages'],
  readToilet: [7, 'pages'],
  chop: [0.8, 'chop'],
  stir: [2.4, 'pan', 'stir'],
  grill: [3, 'pan'],
  wash: [2.6, 'tap', 'plate'],
  shower: [3, 'shower'],
  singShower: [3.4, 'shower', 'hums'],
  bathe: [4, 'tub'],
  sitToilet: [7, 'drip'],
  type: [1.6, 'typing'],
  write: [2.4, 'pencil'],
  paint: [1.8, 'brush'],
  repair: [1.7, 'hammer', 'servo', 'drill'],
  tinker: [2, 'servo', 'hammer'],
  scrub: [1.3, 'scrub'],
  sweep: [1.2, 'broom'],
  beat: [1, 'cloth'],
  dig: [1.4, 'dig'],
  water: [2.6, 'tap'],
  fish: [9, 'splash', 'duck'],
  play: [3, 'bounce', 'laugh'],
  talk: [3.4, 'tv'],
  laugh: [3, 'laugh', 'laughMan'],
  tickle: [2.6, 'laugh'],
  kiss: [4, 'kiss'],
  yell: [2.6, 'boos', 'huff'],
  angry: [3, 'huff'],
  slap: [2, 'slap'],
  fight: [1, 'punch', 'thud'],
  cry: [4, 'sighs'],
  shiver: [4, 'sneeze'],
  dance: [2.4, 'stone', 'cloth'],
  exercise: [2.2, 'cloth'],
  runPlace: [0.6, 'step'],
  jump: [1.1, 'bounce'],
  lift: [2.6, 'thud'],
  punch: [0.9, 'punch'],
  guitar: [1.5, 'strings'],
  piano: [1.5, 'keys'],
  drums: [0.7, 'punch', 'plate'],
  sing: [4, 'hums'],
  poolShot: [2.6, 'cue'],
  pinball: [1.6, 'note'],
  throw: [2.4, 'ball'],
};
/**
 * Keyed by the hour of the day, and played when the clock enters that hour.
 */
const hours: Readonly<Record<number, SoundName>> = { 5: 'rooster', 8: 'schoolBell', 12: 'churchBell', 23: 'owl' };
/**
 * The crow is listed twice and so comes up two times in five.
 */
const strays: readonly SoundName[] = ['dog', 'cat', 'crow', 'horn', 'crow'];

const REACH = 17;
const LEVEL = 0.3;
/** From here on one hears the sea. */
const SHORE = 225;

/** The ear over the town: people at work, cars, beasts, and a tune for the time of day. */
export class Ear {
  private readonly ui: UI;
  private readonly due = new Map<Sim, number>();
  private hour = -1;
  private airAt = 0;
  private carAt = 0;
  private strayAt = 20;

  constructor(ui: UI) {
    this.ui = ui;
  }

  listen(): void {
    const { ui } = this;
    const { world } = ui.game;
    const title = this.title();
    if (ui.sound.playing !== title) ui.sound.music(title);
    const hour = Math.floor(world.clock / 60);
    if (hour !== this.hour) {
      // The hour starts at -1, so the first call only notes the time and does not ring for an hour
      // already begun.
      if (this.hour >= 0 && hours[hour]) ui.sound.play(hours[hour], { level: 0.14 });
      this.hour = hour;
    }
    this.air();
    if (ui.speed === 0 || ui.camera.zoom > 2) return;
    for (const sim of world.live) this.follow(sim);
    this.street();
  }

  /** Birds by day, crickets by night, and the sea to the south. */
  private air(): void {
    const { ui } = this;
    if (ui.time < this.airAt) return;
    this.airAt = ui.time + 0.5;
    const { clock } = ui.game.world;
    // Birds and crickets grow louder as zoom grows: 0.05 at zoom 1 and 0.07 at zoom 2.
    const open = 0.03 + 0.02 * ui.camera.zoom;
    // The clock counts minutes, so the day of the birds lasts from 5:00 to 20:30.
    const isDay = clock > 300 && clock < 1230;
    ui.sound.loop('birds', isDay ? open : 0);
    ui.sound.loop('crickets', isDay ? 0 : open);
    // Silent up to the shore, 0.08 at z 250, and full at 0.16 from z 275 on.
    ui.sound.loop('sea', 0.16 * Math.max(0, Math.min(1, (ui.camera.z - SHORE) / 50)));
  }

  private title(): Title {
    const { world } = this.ui.game;
    // Party music needs somebody of the family on the party's own lot; a party elsewhere leaves
    // the tune of the hour.
    if (world.party?.on && world.family.some(({ lot }) => lot?.index === world.party!.lot)) return 'party';
    const hour = world.clock / 60;
    if (hour < 5 || hour >= 22) return 'night';
    return hour < 10 ? 'morning' : hour < 17 ? 'noon' : 'evening';
  }

  /** Nothing when it is too far away to be heard. */
  private play(name: SoundName, x: number, z: number, level = LEVEL): void {
    const { camera, sound } = this.ui;
    const [dx, dz] = [x - camera.x, z - camera.z];
    // Loudness falls with the square of the share. At zoom 1 the reach is 25.5, so a sound 12.75
    // away keeps a quarter of its level.
    const share = 1 - Math.hypot(dx, dz) / (REACH * (1 + camera.zoom * 0.5));
    if (share > 0) sound.play(name, { level: level * share * share * (camera.zoom > 1 ? 0.5 : 1) });
  }

  private follow(sim: Sim): void {
    const { time } = this.ui;
    // A clip without an entry yields no names and is treated as silent.
    const [every, ...names] = heard[sim.clip] ?? [0];
    if (names.length === 0 || sim.inside || sim.car) {
      this.due.delete(sim);
      return;
    }
    // A newcomer waits up to 0.4 at random, so that people who start together do not sound in one
    // beat.
    const due = this.due.get(sim) ?? time + Math.random() * 0.4;
    if (due > time) {
      this.due.set(sim, due);
      return;
    }
    // The pause varies by a fifth either way: a walker's 0.9 becomes 0.72 to 1.08.
    this.due.set(sim, time + every * (0.8 + 0.4 * Math.random()));
    const isStep = sim.clip === 'walk' || sim.clip === 'run';
    // Steps off any lot sound on stone, whatever the table says.
    const name = isStep && !sim.lot ? 'stone' : names[Math.floor(Math.random() * names.length)]!;
    this.play(name, sim.x, sim.z, isStep ? 0.08 : LEVEL);
  }

  private street(): void {
    const { time, game, camera } = this.ui;
    if (time > this.carAt) {
      // The next look is set even when no car is near, so the search runs every 3 to 6 seconds and
      // not on each call.
      this.carAt = time + 3 + 3 * Math.random();
      const car = game.world.cars.find(({ x, z }) => Math.hypot(x - camera.x, z - camera.z) < REACH);
      if (car) this.play('carPasses', car.x, car.z, 0.2);
    }
    if (time < this.strayAt) return;
    this.strayAt = time + 25 + 40 * Math.random();
    const isNight = game.world.clock < 330 || game.world.clock > 1260;
    const name = isNight ? 'frog' : strays[Math.floor(Math.random() * strays.length)]!;
    this.play(name, camera.x + 8, camera.z, 0.16);
  }
}
