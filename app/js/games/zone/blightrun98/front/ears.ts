// What one hears beside single deeds: the land, voices, steps, and the devices on one's belt.
import { heardBy } from '#kits/games/hearing.ts';
import type { Settings } from '#kits/games/saves.ts';
import type { shooterDefaults } from '#kits/games/shooter-options.ts';
import { clamp } from '#lib/numbers.ts';
import { nearestArt, reading } from '../rules/anomalies.ts';
import { daylight } from '../rules/daylight.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { type createAudio, variants } from '../sound/audio.ts';

export class Ears {
  /** Seconds for which the detector's lamp still shines. */
  blink = 0;
  private readonly audio: ReturnType<typeof createAudio>;
  private readonly options: Settings<typeof shooterDefaults>;
  private lastStep = 0;
  private nextClick = 0;
  private nextHum = 0;

  constructor(audio: ReturnType<typeof createAudio>, options: Settings<typeof shooterDefaults>) {
    this.audio = audio;
    this.options = options;
  }

  listen(game: Game, seconds: number): void {
    this.beds(game);
    this.detect(game, seconds);
  }

  /** One of five steps for each ground, and never the same one twice in a row. */
  stepPitch(): number {
    this.lastStep = (this.lastStep + 1 + Math.floor(Math.random() * 4)) % 5;
    return 0.86 + this.lastStep * 0.07;
  }

  babble(voice: number, uid: number, text: string, place: object): void {
    if (!this.options.values.voices) return;
    const long = clamp(Math.floor(text.length / 16), 0, variants - 1);
    this.audio.play(`voice${voice}_${long}`, { ...place, level: 1.4, pitch: 0.9 + (Math.abs(uid) % 8) * 0.035 });
  }

  /** Somebody answers face to face. */
  voice(actor: Actor, text: string): void {
    const voice = actor.faction === 'bandit' ? 1 : actor.faction === 'military' ? 2 : 0;
    this.babble(voice, actor.uid, text, {});
  }

  private beds(game: Game): void {
    const { player, def, weather, time, actors } = game;
    const near = (places: readonly { x: number; z: number }[], reach: number) =>
      places.reduce((most, { x, z }) => Math.max(most, 1 - Math.hypot(x - player.x, z - player.z) / reach), 0);
    const shore = def.water.map(({ x0, z0, x1, z1 }) => ({ x: clamp(player.x, x0, x1), z: clamp(player.z, z0, z1) }));
    const roof = player.isIndoors ? 0.4 : 1;
    const night = 1 - daylight(time);
    const levels = {
      wind: 0.2 * roof,
      rain: weather.rain * (player.isIndoors ? 0.45 : 0.85),
      frogs: near(shore, 45) * (0.12 + night * 0.4) * roof,
      crickets: night * 0.16 * (1 - weather.rain) * roof,
      fire:
        near(
          def.lights.filter(({ fire }) => fire),
          16,
        ) * 0.8,
      river: near(shore, 26) * 0.5,
      guitar:
        near(
          actors.filter(({ guitar, sitting, dead }) => guitar && sitting && !dead),
          24,
        ) * 0.55,
    };
    for (const [name, level] of Object.entries(levels)) this.audio.loop(name, level);
    this.audio.music('game');
  }

  /** The nearer, the quicker; a steady tone means that one is already inside. */
  private detect(game: Game, seconds: number): void {
    if (Math.random() < game.player.radIn * seconds * 9) this.audio.play('geiger', { level: 0.5 });
    const { near, isArt } = reading(game);
    this.nextClick -= seconds;
    if (near > 0 && this.nextClick <= 0) {
      this.nextClick = near >= 1 ? 0.05 : 1.3 - 1.15 * near;
      this.blink = 0.09;
      this.audio.play('detector', { level: 0.25 + near * 0.4 });
    }
    this.nextHum -= seconds;
    const art = nearestArt(game);
    if (!art || this.nextHum > 0) return;
    this.nextHum = 1.5;
    this.audio.play('art_hum', { ...heardBy(game.player, art.x, art.z), level: 0.9 });
    if (isArt) this.blink = 0.12;
  }
}
