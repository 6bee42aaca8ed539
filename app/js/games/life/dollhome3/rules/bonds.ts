/*
 * Stores one shared record for each pair of sims and turns it into friendships, enmities and the
 * words for what one is to the other. `add` changes the score and calls `checkFriendship` when a
 * limit is crossed; `label` reads the record together with the family tree.
 */
import { bySex } from '#lib/by-sex.ts';
import { clamp } from '#lib/numbers.ts';
import { ageIdx } from './core.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';

export interface Rel {
  /**
   * From -100 to 100, and the same for both sides.
   */
  v: number;
  met: boolean;
  last: number;
  flags: Record<string, boolean>;
  /** What each has learnt of the other's traits. */
  known: Record<string, string[]>;
}

/** What is between two people, by their ids. */
export class Bonds {
  rels = new Map<string, Rel>();
  /** When two last changed what is between them. */
  lastSoc = new Map<string, number>();
  private readonly game: Game;

  constructor(game: Game) {
    this.game = game;
  }

  key(a: Sim | number, b: Sim | number): string {
    const [one, other] = [typeof a === 'number' ? a : a.id, typeof b === 'number' ? b : b.id];
    // The smaller id goes first, so 12 and 5 give `5:12` in either order and both directions share
    // one record.
    return one < other ? `${one}:${other}` : `${other}:${one}`;
  }

  /**
   * Creates nothing, unlike `of`; asking for a label therefore leaves no empty records behind.
   */
  peek(a: Sim, b: Sim): Rel | null {
    return this.rels.get(this.key(a, b)) ?? null;
  }

  of(a: Sim, b: Sim): Rel {
    const key = this.key(a, b);
    let rel = this.rels.get(key);
    if (!rel) this.rels.set(key, (rel = { v: 0, met: false, last: this.game.t, flags: {}, known: {} }));
    return rel;
  }

  meet(a: Sim, b: Sim): void {
    const rel = this.of(a, b);
    // Only the first meeting is noted in the memories.
    if (rel.met) return;
    rel.met = true;
    rel.last = this.game.t;
    this.game.note(a, { k: 'meet', who: b.id });
    this.game.note(b, { k: 'meet', who: a.id });
  }

  add(a: Sim, b: Sim, dv: number): void {
    const rel = this.of(a, b);
    const was = rel.v;
    rel.v = clamp(was + dv, -100, 100);
    // A gain makes strangers acquainted; a loss leaves `met` as it was.
    if (dv > 0 && !rel.met) this.meet(a, b);
    rel.last = this.game.t;
    this.lastSoc.set(this.key(a, b), this.game.t);
    const { v } = rel;
    // Only crossings count: 30 to 40 passes 35, while 40 to 50 passes nothing. Friendship is
    // looked at on the way up, enmity on the way down.
    if ((was < 35 && v >= 35) || (was < 65 && v >= 65) || (was > -60 && v <= -60)) this.checkFriendship(a, b);
  }

  checkFriendship(a: Sim, b: Sim): void {
    const rel = this.of(a, b);
    const { game } = this;
    // The strongest state wins, so a jump from 30 to 70 makes good friends at once and skips the
    // plain step.
    const state = rel.v <= -60 ? 'enemy' : rel.v >= 65 ? 'good_friend' : rel.v >= 35 ? 'friend' : null;
    // The flag stays set, so a pair that falls out and makes up again is not announced twice for
    // the same state.
    if (!state || rel.flags[`st_${state}`]) return;
    rel.flags[`st_${state}`] = true;
    game.note(a, { k: 'rel', who: b.id, state });
    game.note(b, { k: 'rel', who: a.id, state });
    // One friendship counts once for each of the two, whichever friendly state comes first.
    if (state !== 'enemy' && !rel.flags.counted) {
      rel.flags.counted = true;
      a.count('friends');
      b.count('friends');
    }
    const about = game.isActive(a) ? a : game.isActive(b) ? b : null;
    // Good friends get their memories but no notice.
    if (!about || state === 'good_friend') return;
    const text = state === 'friend' ? 'подружились.' : 'теперь враги.';
    game.notify(`${a.first} и ${b.first} ${text}`, {
      sim: about,
      icon: state === 'friend' ? 'm_heart' : 'm_angry',
      minor: true,
    });
  }

  /**
   * Says what `b` is to `a`; swapping the two turns a son into a father.
   */
  familyLabel(a: Sim, b: Sim): string | null {
    // Parents whose id finds nobody are dropped, so grandparents are found only through parents
    // that still exist.
    const parentsOf = (sim: Sim) => sim.parents.flatMap((id) => this.game.dollhome.get(id) ?? []);
    if (b.parents.includes(a.id)) return bySex(b, 'Сын', 'Дочь');
    if (a.parents.includes(b.id)) return bySex(b, 'Отец', 'Мать');
    // One shared parent is enough.
    if (a.parents.some((id) => b.parents.includes(id))) return bySex(b, 'Брат', 'Сестра');
    if (parentsOf(a).some((parent) => parent.parents.includes(b.id))) return bySex(b, 'Дедушка', 'Бабушка');
    if (parentsOf(b).some((parent) => parent.parents.includes(a.id))) return bySex(b, 'Внук', 'Внучка');
    return null;
  }

  label(a: Sim, b: Sim): string {
    const rel = this.peek(a, b);
    // The order decides: marriage hides kinship, kinship hides romance, and the score speaks last.
    if (rel?.flags.married) return bySex(b, 'Муж', 'Жена');
    const kin = this.familyLabel(a, b);
    if (kin) return kin;
    if (rel?.flags.kin) {
      // Kin without a link through parents are told apart by age steps: fewer than two apart are
      // plain relatives, from two on the sign picks the older or the younger word.
      const years = ageIdx(b.age) - ageIdx(a.age);
      if (Math.abs(years) < 2) return 'Родня';
      return years > 0 ? bySex(b, 'Дедушка', 'Бабушка') : bySex(b, 'Внук', 'Внучка');
    }
    if (!rel?.met) return 'Незнакомец';
    const { flags, v } = rel;
    if (flags.engaged) return bySex(b, 'Жених', 'Невеста');
    if (flags.steady) return bySex(b, 'Парень', 'Девушка');
    if (flags.romance) return 'Романтический интерес';
    if (flags.ex) return bySex(b, 'Бывший', 'Бывшая');
    if (flags.bff) return 'Лучший друг';
    // The harsher limit is tested first, or -70 would already stop at -20. Between -20 and 35,
    // both excluded, they are mere acquaintances.
    if (v <= -60) return 'Враг';
    if (v <= -20) return 'Неприязнь';
    if (v >= 65) return 'Хороший друг';
    return v >= 35 ? 'Друг' : 'Знакомый';
  }
}
