import { QUESTS } from '../data/quests.ts';
import type { Game } from './game.ts';
import type { JourneyEvent } from './journey.ts';

/** What one has been asked, how far it has come, and where it leads next. */
export class QuestLog {
  private readonly game: Game;
  private readonly report: (event: JourneyEvent) => void;
  private readonly pay: (reward: readonly string[]) => void;

  constructor(game: Game, report: QuestLog['report'], pay: QuestLog['pay']) {
    this.game = game;
    this.report = report;
    this.pay = pay;
  }

  start(id: string): void {
    const { quests } = this.game.state;
    if (!QUESTS[id]) throw new Error(`no quest is called ${id}`);
    if (quests[id] !== undefined) return;
    quests[id] = 0;
    this.report({ kind: 'quest', id, isDone: false, isNew: true });
  }
  step(id: string, step: number): void {
    this.start(id);
    const { quests } = this.game.state;
    if (quests[id] === -1 || (quests[id] ?? 0) >= step) return;
    quests[id] = step;
    this.report({ kind: 'quest', id, isDone: false, isNew: false });
  }
  end(id: string): void {
    const { quests } = this.game.state;
    if (quests[id] === -1) return;
    quests[id] = -1;
    this.report({ kind: 'quest', id, isDone: true, isNew: false });
    this.pay(QUESTS[id]!.reward);
    this.game.addTrailExp(QUESTS[id]!.isMain ? 150 : 90);
  }
  /** The one that shows the way, or none of them again. */
  pin(id: string): void {
    const { flags } = this.game.state;
    const isPinned = flags[`pin_${id}`];
    for (const one of Object.keys(QUESTS)) delete flags[`pin_${one}`];
    if (!isPinned) flags[`pin_${id}`] = 1;
  }
  /** The quest that leads on, and where: the main one first. */
  get goal(): { quest: string; text: string; map: string; mark: string } | undefined {
    const { quests, flags } = this.game.state;
    const open = Object.keys(QUESTS).filter((id) => (quests[id] ?? -2) >= 0);
    const pinned = open.find((id) => flags[`pin_${id}`]);
    const quest = pinned ?? open.find((id) => QUESTS[id]!.isMain) ?? open[0];
    // The first quest had a step more in older saves.
    const step = quest && (QUESTS[quest]!.steps[quests[quest]!] ?? QUESTS[quest]!.steps.at(-1));
    return step ? { quest, text: step.text, map: step.map, mark: step.mark } : undefined;
  }
}
