/*
 * Turns the events of the game into sounds, sprays, words and screens. tell goes through them in
 * order and gives each to the ears, to splash and to tidings, then to at most one branch chosen by
 * kind; hits on the player go on to struck. Not all of this is show: some kinds start or finish a
 * duel or keep a bookmark, so telling an event twice changes more than the display.
 */
import { clamp } from '#lib/numbers.ts';
import { wrapAngle } from '../core.ts';
import { soulOf } from '../flesh/souls.ts';
import { tidings } from '../screens/tidings.ts';
import type { GameEvent } from '../types.ts';
import type { UI } from '../ui.ts';

/** Lets the player hear, see and read what has happened. */
export class Witness {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  tell(events: readonly GameEvent[]): void {
    const { ui } = this;
    for (const event of events) {
      ui.ears.hear(event);
      this.splash(event);
      const said = tidings(event, ui.play!.S);
      if (said?.loud) ui.hud.banner(said.loud, 4);
      if (said?.text) ui.hud.toast(said.text, 6);
      // These branches exclude one another, so an event with an `intro` is kept only if no branch
      // above has taken it. They come on top of the tidings, and one event can raise two toasts.
      if (event.kind === 'toast') ui.hud.toast(String(event.text), Number(event.seconds));
      else if (event.kind === 'hit' && event.to === 0) this.struck(event);
      else if (event.kind === 'blocked' && event.to === 0) ui.picture?.jolt(0.35);
      else if (event.kind === 'rescued') ui.screens.defeat.rescued(event);
      else if (event.kind === 'visited') ui.hud.banner(String(event.name), 3);
      else if (event.kind === 'slept' || event.intro !== undefined) ui.keeping.bookmark.keep();
      else if (event.kind === 'healed')
        ui.hud.toast(
          event.dead ? `${event.healer}: «Холодный. Опоздали на руку»` : `${event.healer}: «Клади. Дышит»`,
          3,
        );
      else if (event.kind === 'owner') ui.hud.toast('Хозяин считает скот по головам. Одной меньше', 3);
      else if (event.kind === 'packFlees') ui.hud.toast('Стая уходит', 3);
      else if (event.kind === 'duel') ui.lessons.start(Number(event.foe));
      else if (event.kind === 'down' && ui.lessons.duel?.foe === event.who)
        ui.lessons.finish(true, event.cause === 'ko' ? 'без сознания' : 'мёртв');
    }
  }

  private struck(event: GameEvent): void {
    const { ui } = this;
    const { S } = ui.play!;
    // The striker may be a person or a beast. If neither is found, the flash and the jolt still
    // come, but no direction is marked.
    const by = soulOf(S, event.who as number)?.mv.pos ?? S.beasts.find(({ id }) => id === event.who)?.mv.pos;
    // A harm of 20 gives a power of 0.5: a flash of 53% for 0.4 seconds and a jolt of 1.
    const power = clamp(Number(event.harm) / 40);
    ui.hud.flash(
      `radial-gradient(transparent 35%, rgb(130 10 4 / ${Math.round(30 + 45 * power)}%))`,
      0.25 + 0.3 * power,
    );
    ui.picture?.jolt(0.5 + power);
    // The bearing is measured like the yaw, with 0 towards negative z and a quarter turn towards
    // positive x, so the difference tells where the blow came from relative to the view.
    if (by) ui.hud.mark(wrapAngle(Math.atan2(by[0] - S.player.mv.pos[0], S.player.mv.pos[2] - by[2]) - ui.yaw), power);
  }

  private splash({ kind, at, ...event }: GameEvent): void {
    const fx = this.ui.renderer?.fx;
    if (!fx || !at) return;
    if (kind === 'hit' || kind === 'hitBeast') {
      // A hit that names no material counts as flesh, and flesh bleeds only when the harm is above
      // 5.
      const stuff = event.material ?? 'flesh';
      if (stuff === 'straw') fx.spray('straw', at, [0, 0.4, 0], 9, 1.6);
      else if (stuff === 'flesh' && Number(event.harm) > 5) fx.spray('blood', at, [0, 0.3, 0], event.cut ? 16 : 6, 1.4);
      else if (stuff === 'plate' || stuff === 'mail' || stuff === 'iron') fx.spray('spark', at, [0, 0.5, 0], 7, 2.6);
    } else if (kind === 'blocked' || kind === 'clang')
      fx.spray('spark', at, [0, 0.6, 0], event.by === 'shield' ? 4 : 9, 2.4);
    else if (kind === 'splash') fx.spray('water', at, [0, 1, 0], 12, 2);
    else if (kind === 'landed') fx.spray('dust', at, [0, 0.4, 0], 4, 0.8);
  }
}
