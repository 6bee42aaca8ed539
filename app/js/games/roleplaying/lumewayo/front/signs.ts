/*
 * Keeps answers that are costly to reckon and asked for at each drawing. Time is cut into beats by
 * rounding `ui.time` times a rate down; an answer is kept with its beat and reckoned again at the
 * first question in another one. So an answer can lag behind the world by up to a third of a
 * second.
 */
import { npcQuests } from '../rules/quest-rules.ts';
import type { Actor } from '../rules/records.ts';
import type { UI } from '../ui.ts';
import { type Guide, guideTo, whoWaits } from './guide.ts';
import { type Lead, leadTo } from './lead.ts';

/** What burns over heads, and where errands go on: reckoned a few times a second, not in each frame. */
export class Signs {
  /**
   * No time from zero on gives beat -1, so the first question is always reckoned.
   */
  private marks = { beat: -1, by: new Map<string, 'ready' | 'offer' | 'active' | undefined>() };
  private guides = { beat: -1, by: new Map<string, Guide>() };
  private waits: { beat: number; who: ReturnType<typeof whoWaits> } = { beat: -1, who: undefined };
  private back: { beat: number; lead: Lead | undefined } = { beat: -1, lead: undefined };
  private key: { beat: number; actor: Actor | undefined } = { beat: -1, actor: undefined };
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Whom the key for everything means now. */
  get meant(): Actor | undefined {
    // Six beats a second: 2.4 seconds are beat 14, 2.5 are beat 15.
    const beat = Math.floor(this.ui.time * 6);
    if (this.key.beat !== beat) this.key = { beat, actor: this.ui.aim.meant() };
    return this.key.actor;
  }
  markOf(npc: string): 'ready' | 'offer' | 'active' | undefined {
    const beat = Math.floor(this.ui.time * 4);
    if (this.marks.beat !== beat) this.marks = { beat, by: new Map() };
    // Asks `has`, not the value, because undefined is an answer too: this npc has no mark.
    if (!this.marks.by.has(npc)) {
      const states = npcQuests(this.ui.hero.sheet, npc).map(({ state }) => state);
      // The order of this list decides: one errand ready to hand in outweighs any on offer.
      // Errands for later give no mark.
      this.marks.by.set(
        npc,
        (['ready', 'offer', 'active'] as const).find((state) => states.includes(state)),
      );
    }
    return this.marks.by.get(npc);
  }
  guideTo(quest: string): Guide {
    const beat = Math.floor(this.ui.time * 3);
    if (this.guides.beat !== beat) this.guides = { beat, by: new Map() };
    if (!this.guides.by.has(quest)) this.guides.by.set(quest, guideTo(this.ui.world, this.ui.hero, quest));
    return this.guides.by.get(quest);
  }
  /** For whoever has left his body behind. */
  get wayBack(): Lead | undefined {
    const { hero, world, time } = this.ui;
    const beat = Math.floor(time * 3);
    // Without a body left behind, undefined is kept for the beat.
    if (this.back.beat !== beat)
      this.back = { beat, lead: hero.corpse ? leadTo(world, hero, [hero.corpse]) : undefined };
    return this.back.lead;
  }
  /** For whoever has promised nothing. */
  get waiting(): ReturnType<typeof whoWaits> {
    const beat = Math.floor(this.ui.time * 3);
    if (this.waits.beat !== beat) this.waits = { beat, who: whoWaits(this.ui.world, this.ui.hero) };
    return this.waits.who;
  }
}
