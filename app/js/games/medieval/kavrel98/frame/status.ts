/*
 * Fills the HUD from the state of play and keeps nothing itself between calls. showSign marks
 * where the goal appears in the picture; showStatus works out the goal line, the prompt, the info
 * lines, the cross and the body. The prompt and the work bar have room for one thing at a time, so
 * much of the code ranks candidates, and the order of its conditions is the order of importance.
 */
import { clamp } from '#lib/numbers.ts';
import { apart } from '../core.ts';
import { Missile } from '../flesh/modules.ts';
import { bleeding } from '../flesh/wounds.ts';
import { SIGNPOSTS } from '../land/places.ts';
import * as Weather from '../land/weather.ts';
import * as Senses from '../move/senses.ts';
import * as Acts from '../play/acts.ts';
import { goalInView, goalLine } from '../play/goals.ts';
import { aimedBeast } from '../play/marksman.ts';
import type { Play } from '../play/play.ts';
import { SPECIES } from '../tables/beasts.ts';
import type { Person } from '../types.ts';
import type { UI } from '../ui.ts';

/** Nobody reads a name through a wall. */
function sees({ play, W }: UI, p: Person): boolean {
  const { fight, mv } = play!.S.player;
  // Nearer than 3.5 the sight test is skipped; beyond that the line from eye to chest must be
  // clear.
  return apart(p.mv.pos, mv.pos) < 3.5 || Senses.clear(W!, fight.aim.eye, Senses.chest(p));
}

/** Over the picture that has just been drawn. */
export function showSign({ hud, renderer, play, free, fitting }: UI): void {
  const at = play && !play.S.player.fight.down && !free && !fitting ? goalInView(play) : null;
  hud.sign((at && renderer?.placeOf(at)) ?? null);
}

/** What stands on the HUD at all times: the goal, what [E] would do, the hour, the body. */
export function showStatus(ui: UI, play: Play): void {
  const { S } = play;
  const { player } = S;
  const { hud } = ui;
  const { fight, mv } = player;
  const isBleeding = bleeding(fight) && !fight.down;
  const goal = goalLine(play);
  // Whoever bleeds and does not see it is dead before he has done anything else.
  hud.goal(
    fight.down
      ? null
      : isBleeding && !fight.binding && fight.life < 70
        ? 'Кровь уходит. Отойти и перевязать себя: [B]'
        : goal,
  );
  const offer = fight.down ? null : Acts.offerNow(play);
  const aimed = fight.down ? null : Acts.aimedPerson(play, 26);
  const person = aimed && sees(ui, aimed) ? aimed : null;
  // Prey ranks below a person and an offer in the prompt, so it is not even looked for while
  // either is there.
  const beast = fight.down || person || offer ? undefined : aimedBeast(S, 70);
  const isClear =
    beast && Senses.clear(ui.W!, fight.aim.eye, [beast.mv.pos[0], beast.mv.pos[1] + 0.4, beast.mv.pos[2]]);
  const prey = isClear ? `${SPECIES[beast.beast]!.name} · ${Math.round(apart(beast.mv.pos, mv.pos))} м` : '';
  const sign = SIGNPOSTS.find(({ at }) => Math.hypot(at[0] - mv.pos[0], at[1] - mv.pos[2]) < 4.5);
  const carried = Acts.carryPrompt(play);
  // What is carried comes first, then a person, who gives way only to a road offer, then the
  // offer, prey and signpost. An empty text falls through to the next.
  hud.prompt(
    carried ||
      (person && offer?.kind !== 'road'
        ? Acts.personLine(play, person)
        : (offer?.text ?? '') || prey || (sign ? Acts.signText(sign, ui.yaw) : '')),
  );
  // Minutes are cut off and not rounded: 9.25 reads 9:15, and 9.999 reads 9:59 instead of 9:60.
  const clock = `День ${S.day}, ${Math.floor(S.hour)}:${String(Math.floor((S.hour % 1) * 60)).padStart(2, '0')} · ${Weather.at(S).name}`;
  const arms = fight.mode !== 'melee' ? Acts.ammoLine(player) : '';
  const silver = player.bag.find(({ id }) => id === 'silver')?.n ?? 0;
  // Empty entries are dropped before joining, so no blank lines appear.
  hud.info([arms, isBleeding ? 'Кровь идёт: [B]' : '', `${silver} сер.`, clock].filter(Boolean).join('\n'));
  hud.cross(!fight.down && ui.mode === 'first', fight);
  // The first work under way in this order fills the bar, as a share of its time: skinning at 2 of
  // 5 gives 0.4. Null means no work at all, while 0 is work just begun.
  const work = fight.binding
    ? fight.binding.t / fight.binding.time
    : player.skinning
      ? player.skinning.t / 5
      : fight.reload
        ? fight.reload.t / fight.reload.time
        : fight.pulling
          ? fight.pulling.t / 2.4
          : fight.draw
            ? clamp(fight.draw.t / Missile.drawTime(player, fight.mode))
            : null;
  hud.body(fight.life, mv.stamina, work, player.kit);
}
