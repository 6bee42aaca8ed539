import { Beats } from '#kits/games/beats.ts';
import { Pops } from '#kits/games/pops.ts';
import type { Combat, CombatEvent, CombatStack } from '../rules/combat.ts';
import type { SoundName } from '../sound.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';

/** The field on the screen, and the size of its cells. */
export const field = { x: 12, y: 96, cell: 56, row: 58 };
export const footOf = (col: number, row: number) => ({
  x: field.x + (col + 0.5) * field.cell,
  y: field.y + (row + 1) * field.row - 8,
});

/** A stack as it is shown: it lags behind the rules, which have long decided. */
export interface Token {
  uid: number;
  unit: string;
  side: CombatStack['side'];
  col: number;
  row: number;
  dir: 1 | -1;
  count: number;
  /** Shift of a lunge, and seconds for which it is lit after a blow. */
  lunge: number;
  flash: number;
}

const scars: Readonly<Record<string, string>> = {
  damage: '#ff8050',
  buff: '#a0f0ff',
  debuff: '#d090ff',
  heal: '#a0ff90',
  raise: '#a0ff90',
};

/** Shows one battle: what the rules have decided, blow by blow. */
export class BattleView {
  readonly tokens = new Map<number, Token>();
  readonly pops = new Pops({ font: 'bold {size}px Tahoma, "Orvane Interface", sans-serif' });
  readonly combat: Combat;
  /** Arrows, stones and sparks on their way: from, to, and how far. */
  shot:
    | { from: { x: number; y: number }; to: { x: number; y: number }; share: number; kind: 'arrow' | 'stone' | 'spark' }
    | undefined;
  walls: number[];
  isBridgeDown: boolean;
  /** The computer plays for both sides. */
  isAuto = false;
  /** What the next click does: a spell that waits for its target. */
  spell: string | null = null;
  speed = 1;
  private readonly beats: Beats<CombatEvent>;
  /** How many of the battle's events were taken up. */
  private seen: number;

  constructor(combat: Combat, play: (name: SoundName) => void) {
    this.combat = combat;
    this.walls = [...combat.walls];
    this.isBridgeDown = combat.bridgeDown;
    for (const { uid, unit, side, headCol, tailCol, row, dir, count } of combat.stacks)
      this.tokens.set(uid, { uid, unit, side, col: (headCol + tailCol) / 2, row, dir, count, lunge: 0, flash: 0 });
    this.seen = combat.events.length;
    this.beats = this.makeBeats(play);
  }

  private token(uid: number): Token {
    return this.tokens.get(uid)!;
  }

  private placeOf(uid: number, rise = 20) {
    const { col, row } = this.token(uid);
    const { x, y } = footOf(col, row);
    return { x, y: y - rise };
  }

  private makeBeats(play: (name: SoundName) => void): Beats<CombatEvent> {
    let from = { col: 0, row: 0 };
    const castle = { x: footOf(8, 0).x, y: 60 };
    return new Beats<CombatEvent>({
      move: {
        seconds: ({ uid, col, row }) => {
          const token = this.token(uid);
          return Math.min(0.6, 0.1 * Math.max(Math.abs(col - token.col), Math.abs(row - token.row)));
        },
        begin: ({ uid, dir }) => {
          const token = this.token(uid);
          from = { col: token.col, row: token.row };
          token.dir = dir;
          play(UNITS[token.unit]!.flying ? 'wings' : 'march');
        },
        show: ({ uid, col, row }, share) => {
          const token = this.token(uid);
          const goal = this.middle(uid, col);
          token.col = from.col + (goal - from.col) * share;
          token.row = from.row + (row - from.row) * share;
        },
      },
      blow: {
        seconds: ({ isRanged }) => (isRanged ? 0.35 : 0.28),
        begin: ({ uid, target, isRanged, isLucky }) => {
          play(isRanged ? 'arrow' : 'sword');
          if (isLucky) this.pops.text('Удача!', this.placeOf(uid).x, this.placeOf(uid).y - 24, { colour: '#ffe060' });
          if (isRanged) this.shot = { from: this.placeOf(uid), to: this.placeOf(target), share: 0, kind: 'arrow' };
        },
        show: ({ uid, target, isRanged }, share) => {
          if (this.shot) this.shot.share = share;
          if (!isRanged)
            this.token(uid).lunge =
              Math.sin(share * Math.PI) *
              12 *
              Math.sign(this.token(target).col - this.token(uid).col || this.token(uid).dir);
        },
        end: ({ uid }) => {
          this.shot = undefined;
          this.token(uid).lunge = 0;
        },
      },
      hurt: {
        seconds: 0.22,
        begin: ({ target, damage, killed, count }) => {
          const token = this.token(target);
          const { x, y } = this.placeOf(target);
          token.flash = 0.2;
          token.count = count;
          play(killed > 0 ? 'fall' : 'hurt');
          this.pops.text(`−${damage}`, x, y - 16, { colour: '#ff9070', size: 13 });
          if (killed > 0)
            this.pops.puff(x, y, Math.min(20, 4 + killed), { colour: '#c8b090', seconds: 0.5, gravity: 60 });
        },
      },
      gain: {
        seconds: 0.3,
        begin: ({ target, count, text }) => {
          this.token(target).count = count;
          this.pops.text(text, this.placeOf(target).x, this.placeOf(target).y - 20, { colour: '#a0ff90', size: 13 });
        },
      },
      effect: {
        seconds: 0.3,
        begin: ({ target, text }) => {
          this.pops.text(text, this.placeOf(target).x, this.placeOf(target).y - 20, { colour: '#ffe060', size: 13 });
          if (text === 'Ура!') play('cheer');
        },
      },
      spell: {
        seconds: 0.5,
        begin: ({ spell, targets }) => {
          const { name, kind } = SPELLS[spell]!;
          play(kind === 'debuff' ? 'curse' : kind.startsWith('damage') ? 'zap' : 'spell');
          this.pops.text(name, 320, 110, { colour: '#e0d0ff', size: 16, seconds: 1.2 });
          const colour = scars[kind.split('_')[0]!] ?? '#ffffff';
          for (const uid of targets)
            this.pops.puff(this.placeOf(uid).x, this.placeOf(uid).y, 16, { colour, speed: 60, seconds: 0.6 });
        },
      },
      catapult: {
        seconds: 0.4,
        begin: ({ row }) => {
          play('catapult');
          this.shot = { from: { x: -10, y: 200 }, to: this.wallPlace(row), share: 0, kind: 'stone' };
        },
        show: (_, share) => {
          if (this.shot) this.shot.share = share;
        },
        end: () => {
          this.shot = undefined;
        },
      },
      turret: {
        seconds: 0.35,
        begin: ({ target }) => {
          play('arrow');
          this.shot = { from: castle, to: this.placeOf(target), share: 0, kind: 'arrow' };
        },
        show: (_, share) => {
          if (this.shot) this.shot.share = share;
        },
        end: () => {
          this.shot = undefined;
        },
      },
      wall: {
        seconds: 0.3,
        begin: ({ row }) => {
          play('wall');
          if (row === 2) this.isBridgeDown = true;
          else this.walls[row] = 0;
          const { x, y } = this.wallPlace(row);
          this.pops.puff(x, y, 18, { colour: '#a8a49c', gravity: 90, speed: 70 });
        },
      },
      bridge: {
        seconds: 0.3,
        begin: () => {
          play('bridge');
          this.isBridgeDown = true;
        },
      },
    });
  }

  private wallPlace(row: number) {
    const { x, y } = footOf(5, row);
    return { x, y: y - 20 };
  }

  /** Where the middle of a stack comes to stand when its head does there. */
  private middle(uid: number, head: number): number {
    const token = this.token(uid);
    return UNITS[token.unit]!.wide ? head - token.dir / 2 : head;
  }

  /** Fetches what has been decided since the last time. */
  take(): void {
    this.beats.add(...this.combat.events.slice(this.seen));
    this.seen = this.combat.events.length;
  }

  get isIdle(): boolean {
    return this.beats.isIdle && this.combat.events.length === this.seen;
  }

  run(seconds: number): void {
    this.take();
    this.beats.run(seconds * this.speed * (this.isAuto ? 2 : 1));
    this.pops.step(seconds);
    for (const token of this.tokens.values()) token.flash = Math.max(0, token.flash - seconds);
  }

  skip(): void {
    this.take();
    this.beats.skip();
    this.shot = undefined;
  }
}
