/*
 * Turns the state of the game into sound on each call of listen. It moves the listener to the
 * player, plays a footstep when the walk cycle passes a half turn, and runs two countdowns, one to
 * the next random sound of the surroundings and one to the next choice of music. The names it
 * passes to the audio are keys of SOUNDS and TUNES.
 */
import type { UI } from '../front/ui.ts';
import type { Game } from '../rules/game.ts';

/**
 * A surface that has no entry here falls back to step_grass in listen.
 */
const surfaces: Readonly<Record<string, string>> = {
  grass: 'step_grass',
  forest: 'step_grass',
  field: 'step_sand',
  road: 'step_road',
  rock: 'step_stone',
  sand: 'step_sand',
  snow: 'step_snow',
  water: 'step_water',
};

/** What one hears without anybody having struck anything: steps, birds, an anvil, and music that fits. */
export class Ears {
  private readonly ui: UI;
  private step = 0;
  private wait = 3;
  private tune = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  listen(g: Game, seconds: number): void {
    const { audio } = this.ui;
    const { player, world } = g;
    Object.assign(audio.listener, { x: player.x, z: player.z, yaw: this.ui.yaw });
    // At zero seconds the listener is still placed, but no step sounds and no countdown moves.
    if (seconds === 0) return;
    // Each half turn of the phase is one footfall, so a full cycle of two pi gives two.
    const step = Math.floor(player.anim.phase / Math.PI);
    if (step !== this.step && player.anim.speed > 0.6 && player.vy === 0) {
      const isOnBoards = player.y > world.height(player.x, player.z) + 0.08;
      audio.play(isOnBoards ? 'step_wood' : (surfaces[world.surfaceAt(player.x, player.z)] ?? 'step_grass'), {
        vol: player.anim.speed > 5 ? 1.3 : 0.9,
      });
    }
    // Updated even when nothing was played, so a jump or a slow walk leaves no late footfall
    // behind.
    this.step = step;
    this.wait -= seconds;
    if (this.wait <= 0) {
      this.wait = 1.6 + Math.random() * 3.5;
      this.around(g);
    }
    this.tune -= seconds;
    if (this.tune > 0) return;
    this.tune = 2;
    const isFight = g.actors.some((a) => !a.dead && a.ai.target === player.id && (a.dist2p ?? 1e9) < 25 ** 2);
    const hour = (g.time / 60) % 24;
    // The choice is made again after 2 seconds, but a fight keeps its tune for 8, so the music
    // does not flicker when the foe drops back for a moment.
    if (isFight) this.tune = 8;
    audio.music(isFight ? 'fight' : hour > 20.5 || hour < 5.5 ? 'night' : 'day');
  }

  /** One of the things that can be heard here now. */
  private around(g: Game): void {
    const { audio } = this.ui;
    const { player, world } = g;
    const hour = (g.time / 60) % 24;
    const near = (id: string, r: number) => {
      const at = world.spots[id] ?? world.places[id];
      return at !== undefined && Math.hypot(at.x - player.x, at.z - player.z) < r ? at : undefined;
    };
    const isNight = hour > 21 || hour < 5;
    const zone = world.zoneAt(player.x, player.z);
    // An entry put in twice is drawn twice as often. By day near the smith, with nothing else
    // around, two birds and two anvils give each an even chance.
    const heard: [string, { x?: number; z?: number; vol?: number }][] = [];
    const from = () => ({ x: player.x + (Math.random() - 0.5) * 40, z: player.z + (Math.random() - 0.5) * 40 });
    if (isNight) heard.push(['cricket', from()], ['owl', from()]);
    else if (zone !== 'evil') heard.push(['bird', from()], ['bird', from()]);
    if (zone === 'elf' && !isNight) heard.push(['cuckoo', from()]);
    if (zone === 'evil' || player.y > 40) heard.push(['wind', {}], ['wind', {}]);
    if (zone === 'lake') heard.push(['lap', {}], ['frog', from()]);
    if (hour > 5 && hour < 7 && near('town', 90)) heard.push(['rooster', near('home_3', 200) ?? {}]);
    const smith = near('smith', 50);
    if (smith && !isNight) heard.push(['anvil', smith], ['anvil', smith]);
    const square = near('town_square', 45);
    if (square && !isNight) heard.push(['crowd', square], ['crowd', square]);
    for (const { kind, x, z } of world.uses)
      if (kind === 'fire' && Math.hypot(x - player.x, z - player.z) < 20)
        heard.push(['fire', { x, z }], ['fire', { x, z }]);
    for (const w of g.wagons)
      if (w.moving && Math.hypot(w.x - player.x, w.z - player.z) < 35)
        heard.push(['creak', w], ['hooves', w], ['creak', w]);
    for (const a of g.actors) {
      if (a.dead || !a.quad || (a.dist2p ?? 1e9) > 40 ** 2) continue;
      heard.push([
        a.kind === 'cow' ? 'cow' : a.kind === 'bear' ? 'bear' : a.ai.target === player.id ? 'wolf' : 'howl',
        a,
      ]);
    }
    const one = heard[Math.floor(Math.random() * heard.length)];
    if (one) audio.play(...one);
  }
}
