/*
 * The bottom panel is put together from parts that share one `Board`. On each paint the zones are
 * gathered afresh while the parts draw, and they are handed back to the caller at the end. Much of
 * the panel is drawn with a shifted pen, so `board.left` is moved along with it to tell the board
 * where the drawing lies. `tab` and `open` decide which page is shown and whether the right half
 * is unfolded; the lists and cards that lie over the panel are drawn last, in screen coordinates.
 */
import type { Sim } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { Board, type Zone } from './board.ts';
import { centered } from './icons.ts';
import { glass, type Pen, plate } from './kit.ts';
import { BagPage } from './panel/bag.ts';
import { BillsCard, HouseStrip } from './panel/house.ts';
import { RabbitStrip } from './panel/inside.ts';
import { JobPage } from './panel/job.ts';
import { Menu } from './panel/menu.ts';
import { OppsPage } from './panel/opps.ts';
import { PeoplePage } from './panel/people.ts';
import { SelfPart } from './panel/self.ts';
import { SkillsPage } from './panel/skills.ts';
import { Dial, Queue } from './panel/top.ts';
import { WishPart } from './panel/wishes.ts';

export const PANEL_H = 142;
const TAB_H = 24;

/**
 * Page id, icon and title, in the order of the tabs on screen. The `Tab` type is taken from the
 * ids, so a new row here also demands an entry in `pages`.
 */
const TABS = [
  ['needs', 'bars', 'Что с ним'],
  ['relations', 'people', 'Кто есть кто'],
  ['job', 'job', 'Работа и школа'],
  ['skills', 'book', 'Навыки'],
  ['bag', 'basket', 'Сумка'],
  ['opps', 'news', 'Задания'],
  ['rewards', 'star', 'Счастье'],
] as const;
type Tab = (typeof TABS)[number][0];

/** The panel of the chosen one: what he does, feels, wishes, owns, and whom he knows. */
export class LiveView {
  tab: Tab = 'needs';
  open = true;
  readonly board: Board;
  readonly wishes: WishPart;
  readonly people: PeoplePage;
  readonly card: BillsCard;
  readonly menu: Menu;
  private readonly job: JobPage;
  private readonly self: SelfPart;
  private readonly house: HouseStrip;
  private readonly inside: RabbitStrip;
  private readonly queue: Queue;
  private readonly dial: Dial;
  private readonly pages: Readonly<Record<Tab, (pen: Pen, top: number) => void>>;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
    const board = new Board(ui);
    this.board = board;
    this.self = new SelfPart(ui, board);
    this.wishes = new WishPart(ui, board);
    this.people = new PeoplePage(ui, board);
    this.job = new JobPage(ui, board);
    this.house = new HouseStrip(ui, board);
    this.card = new BillsCard(ui, board);
    this.menu = new Menu(ui, board);
    this.inside = new RabbitStrip(ui, board);
    this.queue = new Queue(ui, board);
    this.dial = new Dial(ui, board);
    // These three are reached only through the functions in `pages`, so they need no fields.
    const [bag, skills, opps] = [new BagPage(ui, board), new SkillsPage(ui, board), new OppsPage(ui, board)];
    this.pages = {
      needs: (pen, top) => this.self.drawPage(pen, top),
      relations: (pen, top) => this.people.draw(pen, top),
      job: (pen, top) => this.job.draw(pen, top),
      skills: (pen, top) => skills.draw(pen, top),
      bag: (pen, top) => bag.draw(pen, top),
      opps: (pen, top) => opps.draw(pen, top),
      rewards: (pen, top) => this.wishes.drawRewards(pen, top),
    };
  }
  /** Whom the panel tells about: the chosen one, or a neighbour who is being watched. */
  get sim(): Sim {
    // Read anew each time, so the panel follows at once when somebody else is shown.
    return this.ui.shown;
  }

  /**
   * Folding leaves `tab` alone, so the same page comes back on unfolding.
   */
  setOpen(isOpen: boolean): void {
    this.open = isOpen;
  }
  openTab(tab: Tab): void {
    this.tab = tab;
    this.setOpen(true);
  }

  /** Closes what lies over the panel; false if nothing did. */
  closeTop(): boolean {
    // One layer goes per call: dreams, then the menu, then the card. This is the reverse of the
    // order in which `paint` draws them, so what lies on top closes first.
    const { wishes, menu, card } = this;
    if (wishes.dreamList) wishes.dreamList = null;
    else if (menu.open) menu.open = false;
    else if (card.open) card.open = false;
    else return false;
    return true;
  }

  paint(pen: Pen, sw: number, sh: number): Zone[] {
    const { board } = this;
    board.clear();
    // The layout is 800 wide and centred: a screen of 1000 gives 100. On narrower screens it
    // starts at 0.
    const left = Math.max(0, Math.floor((sw - 800) / 2));
    const top = sh - PANEL_H;
    pen.save();
    pen.translate(left, 0);
    board.left = left;
    // In a narrow window its parts move together: first the gap before the page goes, then that between feelings.
    const less = Math.max(0, Math.min(36, 797 - sw));
    const closer = Math.max(0, less - 20);
    this.paintBase(pen, top, less, closer);
    this.self.draw(pen, top, closer / 4);
    this.wishes.drawOffered(pen, top);
    this.shifted(pen, closer, () => this.wishes.drawPromised(pen, top));
    this.house.draw(pen, top);
    // The tabs, the page and the strip above them move by the full amount, the promised wishes
    // only by `closer`.
    this.shifted(pen, less, () => {
      this.drawTabs(pen, top);
      if (this.open) this.drawPage(pen, top);
      this.inside.draw(pen, top - TAB_H);
    });
    pen.restore();
    // The pen is back at the screen's corner, so the board must be too, or the zones of the parts
    // below would be off by `left`.
    board.left = 0;
    this.queue.draw(pen);
    this.dial.draw(pen, sw);
    if (this.card.open) this.card.draw(pen, sw, top);
    if (this.menu.open) this.menu.draw(pen, sw, sh);
    if (this.wishes.dreamList) this.wishes.drawDreams(pen, sw, sh);
    return board.zones;
  }

  /**
   * Moves the pen and the board's offset by the same amount, draws, and moves both back. Shifting
   * only one would part the pictures from the places that answer the pointer.
   */
  private shifted(pen: Pen, by: number, draw: () => void): void {
    pen.translate(-by, 0);
    this.board.left -= by;
    draw();
    this.board.left += by;
    pen.translate(by, 0);
  }

  private paintBase(pen: Pen, top: number, less: number, closer: number): void {
    // The dark base goes first and the pale plates on top of it. The second pale plate starts at
    // `334 - closer`, exactly where the first ends, so they keep touching as the panel shrinks.
    glass(pen, 2, top + 2, 454 - less, PANEL_H - 4, 'deep', 12);
    glass(pen, 2, top, 118, PANEL_H - 2, 'pale', 16);
    glass(pen, 162, top + 3, 172 - closer, PANEL_H - 7, 'pale', 10);
    glass(pen, 334 - closer, top + 3, 102, PANEL_H - 7, 'pale', 10);
    if (this.open) glass(pen, 456 - less, top, 340, PANEL_H - 2, 'slate', 10);
    // A zone without actions for the panel itself, entered before those of its parts. Folded, it
    // covers only the left 456 pixels.
    this.board.zone(0, top, this.open ? 800 : 456, PANEL_H, {});
  }

  private drawTabs(pen: Pen, top: number): void {
    TABS.forEach(([id, icon, title], at) => {
      // No tab is lit while the panel is folded, so a click on the current one then opens it
      // instead of folding again.
      const isOn = this.tab === id && this.open;
      const x = 460 + at * 47;
      // Folded away, the tabs lie at the screen's edge.
      const y = this.open ? top - TAB_H : top + PANEL_H - TAB_H - 4;
      const isHot = this.board.zone(x, y, 45, TAB_H, {
        tip: () => ({ title, ...(isOn && { keys: 'Щелчок: свернуть' }) }),
        click: () => {
          if (isOn) this.setOpen(false);
          else this.openTab(id);
          this.ui.sound.play('tick');
        },
      });
      // Four pixels taller than its zone. Unfolded, the tab reaches over the panel's top edge;
      // folded, it ends exactly at the bottom of the screen.
      plate(pen, x, y, 45, TAB_H + 4, isOn ? 'on' : isHot ? 'hover' : 'normal', 7);
      centered(pen, icon, 'white', x + 22, y + TAB_H / 2);
    });
  }

  private drawPage(pen: Pen, top: number): void {
    // A clip can only be lifted by restoring the saved state. Without it, a long page would spill
    // over the panel's edge, and without the restore later drawing would be cut off.
    pen.save();
    pen.beginPath();
    pen.rect(458, top + 2, 336, PANEL_H - 6);
    pen.clip();
    this.pages[this.tab](pen, top);
    pen.restore();
  }
}
