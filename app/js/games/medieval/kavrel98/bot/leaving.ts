/*
 * Stands in for the game's window, so that leaving and continuing can be tried without a screen.
 * Keeping saves into a single slot held in memory, and when it goes on from there, begin puts a
 * new Play into the given object.
 */
import { Lifetime } from '#lib/lifetime.ts';
import { Keeping } from '../frame/keeping.ts';
import { Play } from '../play/play.ts';
import type { SaveRecord } from '../play/save.ts';
import type { State } from '../types.ts';
import type { UI } from '../ui.ts';

/** Keeps what somebody plays as the game's window does; its `bookmark.goOn()` hands him what "Continue" leads to. */
export function keepingOf(one: { play: Play }): Keeping {
  const { W } = one.play;
  let kept: SaveRecord | undefined;
  const saves = {
    slots: 6,
    list: [],
    get newest() {
      return kept && { slot: 'auto' };
    },
    auto(record: SaveRecord) {
      // A copy, so that playing on cannot alter what was kept.
      kept = structuredClone(record);
      return true;
    },
    load: () => kept,
  };
  const window = {
    screen: 'play',
    W,
    opts: {},
    pitch: 0,
    mode: 'first',
    saves,
    panels: {},
    hud: { toast() {} },
    stage: { host: {}, life: new Lifetime(), isActive: true, onRest() {}, snap() {} },
    whenReady: (act: () => void) => act(),
    begin(state: State) {
      // The world outlives the play, so its dyn list is emptied before the new play uses it.
      W.dyn = [];
      one.play = new Play(state, W);
    },
    // Read on each access, because begin replaces the play.
    get play() {
      return one.play;
    },
  };
  return new Keeping(window as unknown as UI);
}
