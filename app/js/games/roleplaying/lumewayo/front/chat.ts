import { friends } from '#shell/network/friends.ts';
import type { Hero } from '../rules/records.ts';
import { companionsOf } from '../rules/session.ts';
import type { World } from '../rules/world.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { hellos } from '../tables/people.ts';
import { chatter, spoken } from './texts.ts';

interface Line {
  text: string;
  colour: string;
  t: number;
}
type Mood = 'fight' | 'hurt' | 'fallen' | 'won' | 'quiet';
const pick = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)]!;

/** The channel of the station: what happened, what friends say, and strangers who are nice, too. */
export class Chat {
  readonly lines: Line[] = [];
  /** Over somebody's head. */
  readonly bubbles = new Map<number, { text: string; until: number }>();
  /** What a robot repeats. */
  lastHeard = 'ЗДРАВСТВУЙТЕ.';
  private nextStranger = 25;
  private nextFriend = 60;
  private nextNeighbour = 18;
  private order = Math.floor(Math.random() * chatter.length);
  private readonly said = new Map<string, number>();

  add(text: string, colour: string, t: number): void {
    this.lines.push({ text, colour, t });
    if (this.lines.length > 60) this.lines.shift();
  }
  say(uid: number, name: string, text: string, t: number, colour = '#e8ecf4'): void {
    this.add(`${name}: ${text}`, colour, t);
    this.bubbles.set(uid, { text, until: t + 3 + text.length * 0.06 });
    this.lastHeard = text.toUpperCase();
  }

  /** One of the party has something to say, but not all the time. */
  friend(world: World, hero: Hero, mood: Mood, t: number, who?: Hero): void {
    if ((this.said.get(mood) ?? -99) > t - (mood === 'fight' ? 25 : 14)) return;
    const party = companionsOf(world, hero);
    const friend = who ?? (party.length ? pick(party) : undefined);
    const known = friends.find(({ name }) => name === friend?.name);
    // Whoever sits at a machine of the network talks of what he is doing there.
    const lines = friend && (mood === 'quiet' && known ? known.statuses : COMPANIONS[friend.comp]?.[mood]);
    if (!friend || !lines) return;
    this.said.set(mood, t);
    this.say(friend.uid, friend.name, pick(lines), t, '#9adfff');
  }

  tick(world: World, hero: Hero, t: number): void {
    for (const [uid, { until }] of this.bubbles) if (until < t) this.bubbles.delete(uid);
    if (t > this.nextStranger) {
      this.nextStranger = t + 45 + Math.random() * 70;
      this.add(`[станция] ${chatter[this.order++ % chatter.length]}`, '#b8a8d8', t);
    }
    if (t > this.nextNeighbour) this.neighbour(world, hero, t);
    if (t > this.nextFriend) {
      this.nextFriend = t + 50 + Math.random() * 60;
      if (!hero.inCombat) this.friend(world, hero, 'quiet', t);
    }
  }

  /** Whoever stands close by says something, too, and waits for no answer. */
  private neighbour(world: World, hero: Hero, t: number): void {
    this.nextNeighbour = t + 9 + Math.random() * 12;
    const near = world
      .npcs()
      .filter(({ id, follow, dead, x, z }) => hellos[id] && !follow && !dead && Math.hypot(x - hero.x, z - hero.z) < 9);
    if (!near.length || hero.inCombat) return;
    const npc = pick(near);
    const text = spoken(this.hello(npc.id), hero.sheet);
    this.bubbles.set(npc.uid, { text, until: t + 3 + text.length * 0.06 });
    this.lastHeard = text.toUpperCase();
  }

  hello(id: string): string {
    return id === 'echo' ? this.lastHeard : pick(hellos[id] ?? ['привет :)']);
  }
}
