/*
 * Lets troops and artifacts pass between two heroes on one screen. Hands and Gear keep track of
 * what has been taken up and call back into this view, which applies the move to the heroes
 * through the rules. Each drawing restarts the regions and both helpers before the cells are laid
 * out, so hit testing follows the latest picture. Presses reach the helpers through the regions,
 * while releases go to them directly.
 */
import type { Shell } from '../front/shell.ts';
import { drawTip, Regions, type View } from '../front/views.ts';
import type { MoveOptions } from '../rules/armies.ts';
import { giveArmy } from '../rules/armies.ts';
import * as Heroes from '../rules/heroes.ts';
import type { ArtPlace, GameState, Hero } from '../rules/types.ts';
import { ART_SLOTS } from '../tables/artifacts.ts';
import { HERO } from '../tables/constants.ts';
import { CLASSES } from '../tables/factions.ts';
import { INK, type Surface } from '../view/surface.ts';
import { Gear, isSame } from './gear.ts';
import { Hands, moveWith, type StackCell } from './hands.ts';
import { type HeroParent, iconBox } from './hero-view.ts';

/** Two heroes who have met: troops and things pass between them. */
export class ExchangeView implements View {
  readonly isPlay = true;
  readonly ui: Shell;
  readonly parent: HeroParent;
  readonly a: Hero;
  readonly b: Hero;
  readonly allied: boolean;
  readonly mouse = { x: 0, y: 0 };
  readonly regions = new Regions();
  private readonly hands: Hands;
  private readonly gear: Gear;
  /**
   * The handler of the region being dragged, kept from a left press until the next release.
   */
  private drag: ((x: number, y: number) => void) | null = null;
  readonly help = [
    'Отряды и вещи берутся щелчком и кладутся вторым. Перетащить тоже можно.',
    'Последний отряд не уходит.',
  ];

  constructor(ui: Shell, parent: HeroParent, a: Hero, b: Hero, { allied = false } = {}) {
    this.ui = ui;
    this.parent = parent;
    this.a = a;
    this.b = b;
    this.allied = allied;
    this.hands = new Hands(ui, (from, to, options) => this.armyMove(from, to, options.n));
    this.gear = new Gear(ui, (hero, ref) => this.artDrop(hero, ref));
    ui.sfx('open');
  }
  get state(): GameState {
    return this.parent.state;
  }
  get artCarry() {
    return this.gear.artCarry;
  }

  /** An ally's army stays his while a computer leads it. */
  private locked(from: StackCell, to: StackCell): boolean {
    // Only troops leaving b for another army are refused; reordering inside b and giving to b both
    // pass. Armies are compared by identity, so a cell must carry the hero's own array and not a
    // copy.
    const { b, allied, state } = this;
    return allied && from.army !== to.army && from.army === b.army && !state.players[b.owner]!.human;
  }
  /**
   * Returns an empty string on success and the reason for refusal otherwise. The version is raised
   * only when something has moved.
   */
  armyMove(from: StackCell, to: StackCell, count?: number): string {
    if (this.locked(from, to)) return 'Союзник под рукой ИИ своё войско не отдаёт';
    // Without a count, n is left out of the options altogether instead of being set to undefined.
    const options: MoveOptions = count === undefined ? {} : { n: count };
    const why = moveWith(from, to, options, true);
    if (!why) this.state.ver++;
    return why;
  }

  artUp(x: number, y: number): void {
    this.gear.artUp(x, y);
  }
  artDrop(hero: Hero, ref: ArtPlace): void {
    const { gear, ui } = this;
    const carried = gear.artCarry;
    // The hand is emptied before any check, so it ends up empty after a refusal too. Nothing is
    // lost by that: a carried thing stays in its hero's place until moveArt moves it. Dropping it
    // on its own cell therefore just ends the carrying.
    gear.artCarry = null;
    if (!carried || (carried.hero === hero && isSame(carried.ref, ref))) return;
    if (!Heroes.moveArt(carried.hero, carried.ref, hero, ref)) {
      ui.note('Сюда эта вещь не подходит', '#ff9080');
      ui.sfx('refuse');
    }
    this.state.ver++;
  }

  private giveAll(from: Hero, to: Hero): void {
    // A stand-alone cell for the lock test, which reads only the army; the id and slot are
    // fillers.
    const cell = (hero: Hero): StackCell => ({ id: '', army: hero.army, slot: 0 });
    if (this.locked(cell(from), cell(to))) this.ui.note('Союзник под рукой ИИ своё войско не отдаёт', '#ff9080');
    else if (giveArmy(from.army, to.army)) this.state.ver++;
  }

  draw(g: Surface): void {
    const { ctx } = g;
    const { regions, hands, gear, a, b } = this;
    regions.clear();
    hands.begin();
    gear.begin();
    ctx.fillStyle = '#0c1022';
    ctx.fillRect(0, 0, 800, 600);
    g.panel(8, 8, 388, 584);
    g.panel(404, 8, 388, 584);
    this.side(g, a, 20);
    this.side(g, b, 416);
    regions.button(g, 'toB', 'Всё войско →', [262, 196, 122, 24], () => this.giveAll(a, b));
    regions.button(g, 'toA', '← Всё войско', [416, 196, 122, 24], () => this.giveAll(b, a));
    regions.button(
      g,
      'split',
      'Делить',
      [20, 196, 100, 24],
      () => {
        hands.isSplitting = !hands.isSplitting;
      },
      { on: hands.isSplitting },
    );
    regions.button(g, 'close', 'Расстаться', [640, 196, 140, 24], () => this.leave());
    // Drawn after the panels and buttons so that it lies over them; the carried things come last
    // for the same reason.
    hands.drawSplit(g, regions);
    // Tips are held back while a stack is being split or anything is in the hand.
    if (!hands.split && !hands.carry && !gear.artCarry)
      drawTip(g, regions.at(this.mouse.x, this.mouse.y)?.info?.() ?? [], this.mouse.x, this.mouse.y);
    hands.drawCarried(g, this.mouse.x, this.mouse.y);
    gear.drawCarried(g, this.mouse.x, this.mouse.y);
  }

  private side(g: Surface, hero: Hero, x: number): void {
    const { regions, hands, gear } = this;
    iconBox(g, `hero/${hero.hid ?? ''}`, x, 20, 72, '#3c3460', hero.name.slice(0, 2));
    g.text(hero.name, x + 84, 32, { serif: true, color: INK.gold });
    g.text(`${CLASSES[hero.cls]!.name}, ${hero.level}-й уровень`, x + 84, 52);
    // Bonuses are added for display only, and a missing one counts as 0: attack 3 with a bonus of
    // 2 reads 5, while hero.atk stays 3.
    const more = Heroes.bonusOf(hero);
    g.text(
      `Атака ${hero.atk + (more.atk ?? 0)}  Защита ${hero.def + (more.def ?? 0)}  Сила ${hero.power + (more.power ?? 0)}  Мудрость ${hero.wis + (more.wis ?? 0)}`,
      x + 84,
      70,
      { size: 10 },
    );
    // The hero's id is part of the cell id, because both sides register their cells in the same
    // regions.
    hero.army.forEach((_, slot) => {
      hands.drawCell(g, regions, { id: `army${hero.id}-${slot}`, army: hero.army, slot }, [x + slot * 52, 106, 50, 74]);
    });
    ART_SLOTS.forEach(([slot, label], at) => {
      // Six places to a row: index 7 is in column 1 of row 1, at x + 60 and y = 238 + 62 = 300.
      gear.artCell(g, regions, hero, { slot }, [x + (at % 6) * 60, 238 + Math.floor(at / 6) * 62, 44], label);
      g.text(label, x + (at % 6) * 60 + 22, 290 + Math.floor(at / 6) * 62, {
        align: 'center',
        size: 10,
        color: INK.quiet,
      });
    });
    g.text(`Сумка: ${hero.bag.length} из ${HERO.maxBag}`, x, 378, { bold: true, color: INK.gold });
    // Cells are drawn up to the bag's limit, so empty ones can receive things too. Eight go in a
    // row: index 9 stands at x + 45, y = 439.
    for (let at = 0; at < HERO.maxBag; at++)
      gear.artCell(g, regions, hero, { bag: at }, [x + (at % 8) * 45, 394 + Math.floor(at / 8) * 45, 42]);
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    Object.assign(this.mouse, { x, y });
    // While a drag is on, moves go to its handler alone and the regions do not see them.
    if (type === 'move' && this.drag) {
      this.drag(x, y);
      return;
    }
    if (type === 'up') {
      // Any button's release ends the drag, but only the left one lets the helpers put something
      // down.
      this.drag = null;
      if (button === 0) {
        this.hands.up(x, y);
        this.artUp(x, y);
      }
      return;
    }
    const region = this.regions.pointer(this.ui.gfx, type, x, y, button);
    if (type !== 'down' || button !== 0 || !region?.drag) return;
    this.drag = region.drag;
    // Called at once with the pressed point, so a press without movement already takes effect.
    region.drag(x, y);
  }
  key(code: string): void {
    // The splitting controls get the key first; the regions see it only if it was not used there.
    if (!this.hands.splitKey(code)) this.regions.walk(code);
  }
  private leave(): void {
    this.ui.show(this.parent);
  }
  back(): boolean {
    // Goes back one step at a time: an open split is closed first, then whatever is carried is let
    // go, and only with empty hands does the view close.
    if (this.hands.split) this.hands.split = null;
    else if (this.hands.carry || this.gear.artCarry) {
      this.hands.carry = null;
      this.gear.artCarry = null;
    } else this.leave();
    return true;
  }
}
