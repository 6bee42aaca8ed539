/*
 * Remembers which page is open on either half of the screen, who is being talked to or traded
 * with, and what each page showed last. It draws nothing: the panels read the getters while
 * drawing, and their click handlers call the methods that change the state. A conversation runs
 * through meet, which sets the person whose menu shows, then deal, which swaps that for a trader
 * and a left page.
 */
import type { NpcId, QuestId } from '../rules/types.ts';

export type Left = 'char' | 'quests' | 'waypoints' | 'stash' | 'hire' | 'trade' | 'gamble';
export type Right = 'inv' | 'skills';
type Side = 'left' | 'right';

/** What lies open over the land, and where each page was opened last. */
export class Pages {
  private now: { left: Left | null; right: Right | null } = { left: null, right: null };
  private asked: NpcId | null = null;
  private trader: NpcId | null = null;
  private said: { npc: NpcId; text: string } | null = null;
  private picking: Side | null = null;
  private hasMap = false;
  private hasBelt = false;
  private shownTree = 0;
  private shownShelf = -1;
  private shownQuest: QuestId = 'den';

  get left(): Left | null {
    return this.now.left;
  }
  get right(): Right | null {
    return this.now.right;
  }
  /** Who waits for an answer: to talk, to trade, or nothing. */
  get npcMenu(): NpcId | null {
    return this.asked;
  }
  get shopNpc(): NpcId | null {
    return this.trader;
  }
  get talk(): { npc: NpcId; text: string } | null {
    return this.said;
  }
  /** For which hand a skill is chosen. */
  get skillPick(): Side | null {
    return this.picking;
  }
  get isMapOpen(): boolean {
    return this.hasMap;
  }
  get isBeltOpen(): boolean {
    return this.hasBelt;
  }
  get tree(): number {
    return this.shownTree;
  }
  /** Which of a trader's shelves; −1 for the fullest. */
  get shelf(): number {
    return this.shownShelf;
  }
  get quest(): QuestId {
    return this.shownQuest;
  }
  /**
   * The map, the belt and a running speech do not count as open.
   */
  get isAnyOpen(): boolean {
    return Boolean(this.left || this.right || this.asked || this.picking);
  }

  open(page: Left | Right): void {
    if (page === 'inv' || page === 'skills') this.now.right = page;
    else this.now.left = page;
  }
  toggle(page: Left | Right): void {
    this.asked = this.picking = null;
    if (page === this.left) this.now.left = null;
    else if (page === this.right) this.now.right = null;
    else this.open(page);
  }
  /**
   * The trader belongs to the left page, so closing the right one leaves the deal standing.
   */
  close(side: Side): void {
    this.now[side] = null;
    if (side === 'left') this.trader = null;
  }
  /**
   * Speech, map, belt and the last shown tree, shelf and quest survive this.
   */
  closeAll(): void {
    this.now = { left: null, right: null };
    this.asked = this.picking = this.trader = null;
  }
  /** Nobody talks or trades while walking away. */
  turnAway(): void {
    this.asked = this.picking = null;
    if (this.left && this.left !== 'char' && this.left !== 'quests') this.close('left');
  }

  /** Somebody was spoken to, or has got his answer. */
  meet(npc: NpcId | null): void {
    this.asked = npc;
  }
  /**
   * The shelf goes back to −1 because an index chosen at one trader means nothing at the next.
   * Hiring needs no pack, so the right page then stays as it was.
   */
  deal(npc: NpcId, page: 'trade' | 'gamble' | 'hire'): void {
    this.now.left = page;
    this.trader = npc;
    this.shownShelf = -1;
    if (page !== 'hire') this.now.right = 'inv';
  }
  listen(said: { npc: NpcId; text: string } | null): void {
    this.said = said;
  }

  /**
   * Asking for the same hand twice closes the choice, and null closes it whichever hand was open.
   */
  pickSkill(side: Side | null): void {
    this.picking = this.picking === side ? null : side;
  }
  toggleMap(): void {
    this.hasMap = !this.hasMap;
  }
  openBelt(isOpen: boolean): void {
    this.hasBelt = isOpen;
  }
  showTree(tree: number): void {
    this.shownTree = tree;
  }
  showShelf(shelf: number): void {
    this.shownShelf = shelf;
  }
  showQuest(quest: QuestId): void {
    this.shownQuest = quest;
  }
}
