/*
 * Draws a spell book over another view and lets the player pick a spell from it. The chosen tab
 * filters the hero's spells, the page cuts twelve out of them, and each drawn entry registers the
 * region that a click or key will hit. A pick goes through the options to the owner, who also says
 * why a spell is blocked and who must bring its own view back. The book itself casts nothing and
 * spends no mana.
 */
import { schoolRank, spellAmount, spellCost } from '../battle/spells.ts';
import type { Battle, BattleHero, SchoolId } from '../rules/types.ts';
import type { Spell } from '../tables/records.ts';
import { SCHOOLS, SPELLS } from '../tables/spells.ts';
import { drawSpell } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import type { Shell } from './shell.ts';
import { Regions, type View } from './views.ts';

export interface BookOptions {
  hero: BattleHero;
  /** The battle, where there is one: costs depend on its moon and its ground. */
  board?: Battle | null;
  /**
   * Ids into SPELLS; the ones that the table does not know are dropped without a word.
   */
  known: readonly string[];
  /** Spells for the map. */
  road?: readonly string[];
  startTab?: SchoolId | 'all';
  /** Why a spell cannot be cast now; an empty text when it can. */
  block(id: string): string;
  /**
   * Called only for a spell whose block text is empty. The book does not close itself afterwards.
   */
  pick(id: string): void;
}

/**
 * Two pages of six rows. The layout in drawSpell counts on six to a page, so the two must change
 * together.
 */
const perPage = 12;
/**
 * This order is both that of the marks from top to bottom and that in which the Tab key goes
 * through them.
 */
const tabs = ['all', 'yasna', 'morok', 'zhar', 'tlen', 'glub', 'road'] as const;

/** An open book: a school on each mark, twelve spells on two pages. */
export class BookView implements View {
  private readonly ui: Shell;
  private readonly parent: View;
  private readonly options: BookOptions;
  private readonly regions = new Regions();
  private tab: (typeof tabs)[number];
  private page = 0;
  readonly help = ['Щелчок по заклинанию: колдовать. Закладки справа: школы.', 'Escape закрывает книгу.'];

  constructor(ui: Shell, parent: View, options: BookOptions) {
    this.ui = ui;
    this.parent = parent;
    this.options = options;
    this.tab = options.startTab ?? 'all';
    ui.sfx('open');
  }
  /**
   * Follows the view beneath, so opening the book does not change whether the game counts as being
   * played.
   */
  get isPlay(): boolean {
    return this.parent.isPlay ?? false;
  }

  /**
   * The set removes a spell that stands in both lists. In a battle the 'all' tab leaves out the
   * road spells; on the map it shows them too. The result goes by circle, then by name, and filter
   * has made a new array, so sorting leaves the options as they were.
   */
  private get spells(): Spell[] {
    const { known, road = [] } = this.options;
    const list = [...new Set([...known, ...road])].map((id) => SPELLS[id]!).filter(Boolean);
    const isWanted = ({ school }: Spell) =>
      this.tab === 'all' ? this.options.board == null || school !== 'road' : school === this.tab;
    return list.filter(isWanted).sort((a, b) => a.circle - b.circle || a.name.localeCompare(b.name));
  }

  draw(g: Surface): void {
    const { ctx } = g;
    this.regions.clear();
    ctx.fillStyle = '#0c0a14';
    ctx.fillRect(0, 0, 800, 600);
    // The view beneath is painted afresh in each frame and then dimmed, so it shows through around
    // the book.
    this.parent.draw(g);
    ctx.fillStyle = 'rgba(5,7,15,0.6)';
    ctx.fillRect(0, 0, 800, 600);
    // A click beside the book closes it. The region after this one covers the paper and has no
    // action, so that a click between two spells does not close the book.
    this.regions.add({ id: 'away', x: 0, y: 0, w: 800, h: 600, act: () => void this.back() });
    this.regions.add({ id: 'book', x: 70, y: 50, w: 660, h: 490 });
    this.paintBook(g);
    const { spells } = this;
    // An empty list still has one page, and 25 spells make three. The page is clamped because the
    // list may have grown shorter since the last frame.
    const pages = Math.max(1, Math.ceil(spells.length / perPage));
    this.page = Math.min(this.page, pages - 1);
    spells.slice(this.page * perPage, (this.page + 1) * perPage).forEach((spell, at) => {
      this.drawSpell(g, spell, at);
    });
    if (spells.length === 0)
      g.text(
        this.tab === 'all' ? 'Страницы пусты: герой ещё ничего не выучил.' : 'В этой школе герой ничего не знает.',
        400,
        280,
        { align: 'center', color: '#6a4a28', flat: true },
      );
    if (pages > 1) {
      this.regions.button(g, 'before', '‹', [96, 500, 30, 24], () => this.turn(-1, pages), { off: this.page === 0 });
      this.regions.button(g, 'after', '›', [674, 500, 30, 24], () => this.turn(1, pages), {
        off: this.page === pages - 1,
      });
    }
    const { hero } = this.options;
    g.text(`Мана ${hero.mana ?? 0}`, 250, 514, { align: 'center', bold: true, color: '#2c4a80', flat: true });
    g.text(`Сила ${hero.power ?? 0}`, 550, 514, { align: 'center', bold: true, color: '#7a3420', flat: true });
  }

  private turn(step: number, pages: number): void {
    this.page = Math.max(0, Math.min(pages - 1, this.page + step));
    this.ui.sfx('page');
  }

  private paintBook(g: Surface): void {
    const { ctx } = g;
    ctx.fillStyle = '#4a2418';
    ctx.fillRect(66, 46, 668, 498);
    ctx.fillStyle = '#7a4428';
    ctx.fillRect(70, 50, 660, 490);
    // The second value mirrors the gradient: the left page is darkest at its right edge and the
    // right page at its left, so both shadows meet in the fold.
    for (const [x, dark] of [
      [78, 0],
      [402, 1],
    ] as const) {
      const fill = ctx.createLinearGradient(x, 0, x + 320, 0);
      fill.addColorStop(dark ? 0 : 1, '#b89c68');
      fill.addColorStop(dark ? 0.14 : 0.86, '#ecdcb0');
      fill.addColorStop(dark ? 1 : 0, '#dcc890');
      ctx.fillStyle = fill;
      ctx.fillRect(x, 56, 320, 478);
      ctx.strokeStyle = 'rgba(120,80,40,0.4)';
      // The half pixels put the thin line in the middle of a pixel row, where the canvas draws it
      // sharp.
      ctx.strokeRect(x + 10.5, 66.5, 299, 457);
    }
    tabs.forEach((tab, at) => {
      // In a battle the road mark is left out unless the owner gave a list of road spells. It
      // stands last, so no gap is left.
      if (tab === 'road' && this.options.board && !this.options.road) return;
      const color = tab === 'all' ? '#8a6a44' : SCHOOLS[tab].color;
      const isOn = tab === this.tab;
      const y = 74 + at * 60;
      ctx.fillStyle = '#241410';
      ctx.fillRect(728, y, isOn ? 64 : 56, 48);
      ctx.fillStyle = color;
      ctx.fillRect(728, y + 2, isOn ? 61 : 53, 44);
      ctx.fillStyle = 'rgba(255,255,255,0.2)';
      ctx.fillRect(728, y + 2, isOn ? 61 : 53, 2);
      const name = tab === 'all' ? 'Все' : SCHOOLS[tab].name;
      g.text(name, 756, y + 24, { align: 'center', bold: true, color: '#ffffff' });
      this.regions.add({ id: `tab-${tab}`, x: 728, y, w: 64, h: 48, act: () => this.choose(tab) });
    });
  }

  /**
   * Goes back to the first page, since a page number means nothing in another school.
   */
  private choose(tab: (typeof tabs)[number]): void {
    this.tab = tab;
    this.page = 0;
    this.ui.sfx('page');
  }

  private drawSpell(g: Surface, spell: Spell, at: number): void {
    const { ctx } = g;
    const { hero, board } = this.options;
    const half = Math.floor(at / 6);
    // Entries fill the left page downwards, then the right: number 7 is the second on the right,
    // at x 418 and y 146.
    const [x, y] = [94 + half * 324, 74 + (at % 6) * 72];
    const why = this.options.block(spell.id);
    // Hot comes from an earlier pointer or key event, so it has to outlast the clearing of the
    // regions at the start of draw.
    const isHot = this.regions.hot === spell.id;
    if (isHot) {
      ctx.fillStyle = why ? 'rgba(120,60,40,0.13)' : 'rgba(255,250,200,0.6)';
      ctx.fillRect(x - 4, y - 3, 296, 68);
    }
    drawSpell(g, spell.id, x, y + 4, 44, why !== '');
    // In a battle the price depends on the board; elsewhere the plain mana of the table is shown.
    const cost = board ? spellCost(board, hero, spell) : spell.mana;
    const ink = why ? '#8a7454' : '#3a2010';
    g.text(spell.name, x + 54, y + 8, { bold: true, color: ink, flat: true });
    g.text(
      `${cost} маны · ${spell.circle}-й круг${board && schoolRank(hero, spell) ? ` · ступень ${schoolRank(hero, spell)}` : ''}`,
      x + 54,
      y + 22,
      { size: 10, color: why ? '#8a7454' : '#34548c', flat: true },
    );
    // The number in brackets is worked out for this hero and this board, from the damage if the
    // spell has any, else from the healing.
    const amount =
      board && (spell.dmg || spell.heal)
        ? ` [${Math.round(spellAmount(board, hero, spell, spell.dmg ?? spell.heal))}]`
        : '';
    // Under the pointer the reason for a blocked spell takes the place of its description.
    const lines = wrap('small', isHot && why ? why : `${spell.about}${amount}`, 232);
    // There is room for three lines; longer texts are cut off.
    lines.slice(0, 3).forEach((line, row) => {
      g.text(line, x + 54, y + 36 + row * 11, { size: 10, color: isHot && why ? '#a02818' : ink, flat: true });
    });
    this.regions.add({ id: spell.id, x: x - 4, y: y - 3, w: 296, h: 68, act: () => this.take(spell.id, why) });
  }

  /**
   * A blocked spell can still be clicked, so that the player hears the refusal and reads the
   * reason.
   */
  private take(id: string, why: string): void {
    if (why) {
      this.ui.sfx('refuse');
      this.ui.note(why, INK.bad);
    } else this.options.pick(id);
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.regions.pointer(this.ui.gfx, type, x, y, button);
  }
  key(code: string): void {
    const at = tabs.indexOf(this.tab);
    // The remainder leads from the last mark back to the first. Other keys move among the regions.
    if (code === 'Tab') this.choose(tabs[(at + 1) % tabs.length]!);
    else this.regions.walk(code);
  }
  /**
   * Reports the key as handled, because the book can be closed at any time.
   */
  back(): boolean {
    this.ui.sfx('open');
    this.ui.show(this.parent);
    return true;
  }
}
