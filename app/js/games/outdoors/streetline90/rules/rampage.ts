// A weapon, a number and a minute: what a red packet on the street begins.
import { dist, pointAt } from './core.ts';
import type { Frenzy, Game } from './game.ts';
import { setWanted } from './hazards.ts';
import { GANGS } from './people.ts';
import * as plan from './plan.ts';

interface Run {
  def: Frenzy;
  id: string;
  /**
   * Seconds left, counted down by step from the def's time; zero or less ends the run as failed.
   */
  t: number;
  /**
   * Progress towards the def's goal. Here step writes it only for lamps.
   */
  n: number;
  /** What he had before. */
  saved: Record<string, number>;
  /**
   * The weapon in hand before the start, so that stop can put it back.
   */
  cur: string;
}

export class Rampage {
  run: Run | null = null;
  private readonly game: Game;
  private lampsBefore = 0;
  private helpT = 0;

  constructor(game: Game) {
    this.game = game;
  }

  /**
   * An unknown id changes nothing. The weapons are copied before 999 is written into the lent one,
   * so the old count survives for stop.
   */
  start(id: string): void {
    const def = this.game.story.FRENZIES[id];
    if (!def) return;
    const { player } = this.game.world;
    this.game.prog.taken.push(id);
    this.run = { def, id, t: def.time, n: 0, saved: { ...player.weapons }, cur: player.cur };
    this.lampsBefore = this.lampsDown();
    player.weapons[def.weapon] = 999;
    player.cur = def.weapon;
    this.game.world.rush = def.what === 'cars' ? 1.8 : 1;
    this.helpT = 2;
    this.game.msg(def.text, 'big', 4);
    this.game.sfx('frenzy');
  }

  /**
   * A dead player gets nothing back here. A weapon whose saved count was zero or absent gives way
   * to the fist, and the failure message appears only in play mode.
   */
  stop(ok: boolean): void {
    const { run } = this;
    if (!run) return;
    const { player } = this.game.world;
    if (!player.dead) {
      player.weapons = { ...run.saved };
      player.cur = run.saved[run.cur] ? run.cur : 'fist';
    }
    this.run = null;
    this.game.world.rush = 1;
    if (ok || this.game.mode !== 'play') return;
    this.game.msg('БЕСПРЕДЕЛ ПРОВАЛЕН', 'fail', 3);
    this.game.sfx('fail');
  }

  /**
   * The goal is checked before the clock, so reaching it in the very last step still counts as a
   * win.
   */
  step(dt: number): void {
    const { run } = this;
    const { world } = this.game;
    if (!run) return;
    if (run.def.what === 'lamps') run.n = this.lampsDown() - this.lampsBefore;
    if (run.def.what === 'gang') this.callFriends(dt);
    run.t -= dt;
    if (run.n >= run.def.goal) {
      this.game.prog.stats.frenzies++;
      this.game.msg('БЕСПРЕДЕЛ УДАЛСЯ. Участковый принёс грамоту и квитанцию.', 'pass', 4);
      this.game.addScore(1500, world.px, world.py, true);
      setWanted(world, 0);
      this.game.sfx('pass');
      this.stop(true);
    } else if (run.t <= 0) this.stop(false);
  }

  /** Whoever is beaten has friends, and they come running. */
  private callFriends(dt: number): void {
    // The timer restarts before the head count, so a full street is looked at again only after
    // three seconds. Four gang members nearby still allow a fifth. The newcomer belongs to the
    // gang whose home is nearest the player, whoever was beaten.
    const { world, city } = this.game;
    const { px, py } = world;
    this.helpT -= dt;
    if (this.helpT > 0) return;
    this.helpT = 3;
    const about = world.peds.filter(({ gang, dead, x, y }) => gang && !dead && dist(x, y, px, py) < 700);
    if (about.length > 4) return;
    const near = (id: string) => {
      const home = GANGS.find((gang) => gang.id === id)!.home;
      return dist(plan.columns[home[0]]!, plan.rows[home[1]]!, px, py);
    };
    // Sorting a copy keeps the shared GANGS in its own order.
    const [gang] = [...GANGS].sort((one, other) => near(one.id) - near(other.id));
    world.ringPoint(px, py, 420, 640, (x, y) => {
      const walk = city.net.nearestWalk(x, y, 200);
      if (!walk) return null;
      const [wx, wy] = pointAt(city.net.walkEdges[walk.edge]!.pts, city.net.walkEdges[walk.edge]!.cum, walk.s);
      if (!city.walkable(wx, wy)) return null;
      const friend = world.spawnPed(gang!.ped, wx, wy, { state: 'attack', weapon: 'stick' });
      friend.target = world.player;
      return friend;
    });
  }

  private lampsDown(): number {
    return this.game.city.props.reduce((sum, { down }) => sum + Number(!!down), 0);
  }
}
