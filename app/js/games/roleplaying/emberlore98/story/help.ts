import { recalc } from '../rules/character.ts';
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { Slide, Wait } from '../rules/types.ts';

export type Scene = Generator<Wait, void, void>;

/** Dark, pictures, and light again. */
export function* slides(game: Game, list: readonly Slide[]): Scene {
  game.cutscene(true);
  game.emit('fade', { out: 1, t: 1 });
  yield 1;
  game.showSlides(list);
  yield 'slides';
  game.emit('fade', { out: 0, t: 1 });
  game.cutscene(false);
}
/** Another place; the scene goes on when everybody has arrived. */
export function* move(game: Game, area: string, spot: string): Scene {
  game.goto(area, spot);
  yield () => !game.pendingGoto && game.mode !== 'loading';
}

/** Who has listened knows what helps against them. */
export function dazeFoes(game: Game, seconds: number, shout: string): void {
  if (game.time < Number(game.flags.daze_after ?? 0)) {
    game.toast('Второй раз подряд уже не удивляются. Чуть позже.', 'plain');
    return;
  }
  game.flags.daze_after = Math.round(game.time) + 25;
  const foes = game.ents.filter((c) => c.faction === 'hostile' && isAlive(c));
  for (const c of foes) {
    game.addEffect(c, { id: 'story_daze', st: 'stun', dur: seconds });
    game.addEffect(c, { id: 'story_weak', dur: seconds + 14, mods: { def: -18, att: -15, dmg: -2 } });
  }
  game.toast(shout, 'plain');
}

/** Something that makes a noise: in peace a remark, in a fight a surprise. */
export const noise =
  (sound: string, idle: string, shout: string) =>
  (game: Game): void => {
    game.sound(sound);
    if (game.combat) dazeFoes(game, 5, shout);
    else game.toast(idle, 'plain');
  };

/** What a new game begins with; who has never played hears first what it is about. */
export function* prologue(game: Game, img: string, text: string): Scene {
  if (game.flags.has_opened) return;
  game.set('has_opened');
  game.cutscene(true);
  const first = {
    img: 'silence',
    text: 'С востока идёт тишина. Сидит человек за столом, говорит: «Передай…» И замолкает. Встаёт, вежливо задвигает стул и уходит. Суп на столе ещё тёплый. Говорят, это далеко. Говорят всё тише.',
  };
  game.showSlides([...(game.flags.first_ever ? [first] : []), { img, text }]);
  yield 'slides';
  game.cutscene(false);
}

/** When the village, the tower and the city have promised to come, the pot is to be heated. */
export function allAgree(game: Game): void {
  const isReady = game.flags.kh_done && game.cond('all');
  if (isReady && (game.quests.main ?? 0) < 13) game.setQuest('main', 13);
}

/** All six beginnings lead to the fortress, by way of a night at the roadside. */
export function toKarnhold(game: Game): void {
  for (const c of [...game.party]) if (c.temp) game.leave(c.key);
  if (game.roster.dog) {
    game.leave('dog');
    delete game.roster.dog;
    game.set('dog_owned');
  }
  for (const [key, c] of Object.entries(game.roster)) if (c.temp) delete game.roster[key];
  game.emit('achieve', { id: `origin_${game.origin}` });
  game.setQuest('night', 1);
  game.healParty();
  game.pc.injuries = [];
  recalc(game.pc);
  game.goto('firstnight', 'start');
}

export const quarter = Math.PI / 2;
