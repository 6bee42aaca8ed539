import type { Dialog, DialogOption, Script, Wait } from '../records.ts';
import type { Game } from './game.ts';

/** Talks, as the case has written them: who begins, what can be said, and what comes of it. */
export class Conversations {
  private readonly game: Game;

  constructor(game: Game) {
    this.game = game;
  }

  begin(id: string): Wait {
    const conversation = this.game.ep.TALK[id];
    if (!conversation) return { done: () => true };
    const dialog: Dialog = { id, stage: null, data: {} };
    this.game.dialog = dialog;
    this.game.held = null;
    this.game.invOpen = false;
    this.game.run(this.game.exec(conversation.start, `talk.${id}.start`), { name: 'dlg' });
    const wait = { fn: () => this.game.dialog !== dialog, dialogWait: true };
    return wait;
  }

  get options(): readonly DialogOption[] {
    const { dialog } = this.game;
    const options = dialog && this.game.ep.TALK[dialog.id]?.options;
    if (!dialog || !options) return [];
    return (typeof options === 'function' ? options(this.game, dialog) : options).filter(
      ({ id, when, once }) => (!when || when(this.game, dialog)) && !(once && this.game.used[`${dialog.id}.${id}`]),
    );
  }

  choose(id: string): boolean {
    const { dialog } = this.game;
    const option = this.options.find((one) => one.id === id);
    if (!dialog || this.game.busy || !option) return false;
    const key = `${dialog.id}.${id}`;
    this.game.used[key] = (this.game.used[key] ?? 0) + 1;
    this.game.run(this.answer(dialog, option), { name: 'dlg' });
    return true;
  }

  private *answer(dialog: Dialog, option: DialogOption): Script {
    const { id, text, line = text, say, speaker = this.game.player, run, end } = option;
    if (say !== false && line) yield this.game.line(speaker, line);
    yield* this.game.exec(run, `opt.${dialog.id}.${id}`);
    if (!end || this.game.dialog !== dialog) return;
    yield* this.game.exec(this.game.ep.TALK[dialog.id]?.end, `talk.${dialog.id}.end`);
    if (this.game.dialog === dialog) this.game.endDialog();
  }
}
