/*
 * Turns the events a field has gathered into sounds, notices, scenes and fights. tell looks up a
 * handler by the event's type in the news table, and the handlers act through the host. Dancing
 * has its own method because it also changes the story's state.
 */
import type { Encounter } from '../rules/battle.ts';
import type { Field } from '../rules/field.ts';
import type { FieldEvent } from '../rules/field-types.ts';
import { rest } from '../rules/party.ts';
import type { Audio } from './audio.ts';
import type { VN } from './vn.ts';

interface Host {
  readonly vn: VN;
  readonly sound: Audio;
  readonly battle: unknown;
  readonly bookmark: { keep(): void };
  readonly bouts: { startBattle(encounter: Encounter): void };
  readonly notice: { say(text: string): void };
}

/**
 * Each handler gets the event narrowed to its own type, and a type may go without one.
 */
type News = { [Type in FieldEvent['type']]?: (event: Extract<FieldEvent, { type: Type }>, field: Field) => void };
const winds: Readonly<Record<string, string>> = { calm: 'Стихло', warn: 'Сейчас задует. Под крышу', blow: 'Буря' };

/** What happens on a map, told in words, sounds and scenes. */
export class FieldNews {
  private readonly host: Host;

  constructor(host: Host) {
    this.host = host;
  }

  /** A scene or a fight lets the rest wait. */
  tell(field: Field): void {
    for (const event of field.events.splice(0)) {
      // The compiler can't tie event.type to the matching handler, hence the cast. Types without a
      // handler are passed over in silence.
      (this.news[event.type] as ((one: FieldEvent, of: Field) => void) | undefined)?.(event, field);
      if (this.host.vn.active || this.host.battle) break;
    }
  }

  dance({ id }: Field): void {
    const { vn, sound } = this.host;
    // The flag is kept per field, under its id, so a dance on one map doesn't count for another.
    vn.state.flags[`danced_${id}`] = true;
    rest(vn.state);
    sound.sfx('heal');
    const text =
      'Сириэль танцует так, как её учили: медленно, одним вессилом, чтобы не разбудить. Ссадины смотрят и закрываются.';
    vn.showLines([['-', text]], { id: 'field.dance' }, () => {});
  }

  /**
   * This table is built before the constructor's body has set host. That works because the arrows
   * read this.host only when an event calls them.
   */
  private readonly news: News = {
    scene: ({ label }) => {
      this.host.sound.sfx('seen');
      this.host.vn.runLabel(label);
    },
    battle: ({ group, advantage, obj }) => {
      // The bookmark has to be taken before the fight starts, so that it holds the state from
      // before it.
      this.host.bookmark.keep();
      this.host.bouts.startBattle({ group, advantage, obj });
    },
    lines: ({ lines, pay, name, obj }, field) => {
      this.host.sound.sfx('lamp');
      // Without pay, or with zero, no notice is shown.
      if (pay) this.host.notice.say(`${name}: +${pay} кредитов`);
      // The refresh is passed as a callback, so it is left to the scene to run it, not done at
      // once.
      this.host.vn.showLines(lines, { id: `field.${obj}`, name }, () => field.refresh());
    },
    dance: (_event, field) => this.dance(field),
    note: ({ text }) => {
      this.host.notice.say(text);
      this.host.sound.sfx('find');
    },
    sense: ({ found }) => {
      this.host.sound.sfx('sense');
      if (found) this.host.notice.say('Тут что-то есть');
    },
    cover: ({ why }) => {
      // Other reasons for a change of cover pass without a word or a sound.
      if (why !== 'seen') return;
      const { cover, flags } = this.host.vn.state;
      const isOver = flags.exposed === true;
      this.host.notice.say(
        isOver ? 'Вам уже не верят. Охрану предупредили' : `Это заметили. Подозрение: ${Math.round(cover?.sus ?? 0)}`,
      );
      this.host.sound.sfx('seen');
    },
    storm: ({ phase }) => {
      // A phase that isn't in winds gives an empty text, but the sound still plays.
      this.host.notice.say(winds[phase] ?? '');
      this.host.sound.sfx('wind');
    },
    open: () => this.host.sound.sfx('open'),
    fill: () => this.host.sound.sfx('thud'),
  };
}
