/*
 * Shows what happens while the player is down. `step` runs with the game's time: on the first step
 * after a fall it puts up a notice, then keeps its countdown current, and it opens a panel of
 * choices for the dead after a short delay. `rescued` moves the player to a healer and tells how
 * it went. `lain` and `isKo` decide what is still to be shown, and `wake` takes the notice away.
 */
import { make } from '#lib/make.ts';
import { HEALERS } from '../land/places.ts';
import * as Acts from '../play/acts.ts';
import type { GameEvent } from '../types.ts';
import type { UI } from '../ui.ts';

/** Somebody lies there: the wait for a friend, and what comes after. */
export class Defeat {
  /** Seconds since he fell. */
  lain = 0;
  private readonly ui: UI;
  private koElement: HTMLElement | undefined;
  /**
   * True while the notice stands; `dead` opens its panel only then.
   */
  private isKo = false;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Another life is played. */
  forget(): void {
    this.lain = 0;
    this.wake();
  }

  /** Whoever lies there can only wait for a friend. */
  step(seconds: number): void {
    const { fight } = this.ui.play!.S.player;
    if (!fight.down) {
      // He is up again without `rescued` having been called here, so the notice still has to go.
      if (this.lain > 0) this.wake();
      this.lain = 0;
      return;
    }
    // The old value is needed to tell the first step of a fall, where it is 0, from the later
    // ones.
    const before = this.lain;
    this.lain += seconds;
    if (before === 0) this.ko(fight.down === 'ko');
    this.koTick(Math.max(0, fight.ko), fight.stable === true);
    // The notice stands alone for a second and a half before the choices cover it.
    if (fight.down === 'dead' && this.lain > 1.5) this.dead();
  }

  ko(isAlive: boolean): void {
    // Replaces a notice that may still be there, so there are never two.
    this.koElement?.remove();
    const line = make('p');
    line.append(
      isAlive ? 'Если в 30 шагах есть свой, он перевяжет и вынесет. Осталось ' : 'Сердце стучало честно. ',
      make('b', '', isAlive ? '20' : ''),
      isAlive ? ' с.' : '',
    );
    this.koElement = make(
      'div',
      'kvr-ko',
      make('h2', '', isAlive ? 'Вы без сознания' : 'Вы мертвы'),
      line,
      make('p', 'kvr-help'),
    );
    this.isKo = true;
    this.ui.hud.element.append(this.koElement);
  }

  private koTick(left: number, isStable: boolean): void {
    const { koElement, ui } = this;
    if (!koElement) return;
    const line = koElement.querySelector('p')!;
    // Setting the text also removes the `<b>` with the countdown, which is why the other branch
    // has to check that it exists.
    if (isStable) line.textContent = 'Вас перевязали. Кровь остановлена.';
    else {
      const number = line.querySelector('b');
      const text = `${Math.ceil(left)}`;
      // Rounded up, so 4.2 seconds show as 5. The page is touched only when the number changes,
      // and at zero the last number is left standing.
      if (number && number.textContent !== text && left > 0) number.textContent = text;
    }
    // Body 0 is the player, so this finds somebody nearby who is on the way to him and not to
    // another.
    const helper = ui.play!.near.find(({ brain }) => brain?.plan === 'help' && brain.bodyId === 0);
    const text = helper ? `${helper.name} бежит к вам` : '';
    const help = koElement.querySelector('.kvr-help')!;
    if (help.textContent !== text) help.textContent = text;
  }

  private wake(): void {
    this.koElement?.remove();
    this.koElement = undefined;
    this.isKo = false;
  }

  rescued(event: GameEvent): void {
    const { ui } = this;
    const play = ui.play!;
    // Has to be read before `Acts.rescue`, while the player is still where he fell.
    const from = Acts.placeName(play.S, play.W.terrain, play.S.player.mv.pos);
    // An event that names no healer leads to the one of the town, and one without hours counts as
    // 6.
    const healer = (event.healer as (typeof HEALERS)[string] | undefined) ?? HEALERS.town!;
    const hours = Number(event.hours ?? 6);
    Acts.rescue(play, healer, hours);
    this.wake();
    // The view is turned to match the body, which now lies somewhere else.
    ui.yaw = play.S.player.mv.yaw;
    ui.track();
    const lines = [
      `Кто вынес: ${event.by}`,
      `Откуда: ${from}`,
      `Куда: ${healer.name}, ${healer.place}`,
      `Прошло: ${hours} ч`,
    ];
    if (event.isFirst)
      lines.push(
        `Костыль взял ${event.paid ? `${event.paid} сер.` : 'честное слово'} и показал, откуда бил: оттуда, где была дубина. Туда и ставьте клинок`,
      );
    ui.panels.open({
      title: 'Живы',
      body: () =>
        make(
          'div',
          '',
          ...lines.map((line) => make('p', '', line)),
          make('p', 'kvr-note', '«Дышишь. Что осталось, то твоё. Что не осталось, у Шарнира.»'),
        ),
      escape: () => ui.panels.close(),
      actions: [{ label: 'Встать', act: () => ui.panels.close() }],
    });
  }

  private dead(): void {
    const { ui } = this;
    // `step` calls this again and again while he is dead. The open panel stops a second one, and
    // once a choice has called `wake`, `isKo` is false and stops it too.
    if (!this.isKo || ui.panels.isOpen) return;
    const { newest } = ui.saves;
    const { bookmark } = ui.keeping;
    const hero = ui.play!.S.player.kit.hero ?? ui.settings.values.hero;
    ui.panels.open({
      title: 'Здесь вы кончились',
      body: () =>
        make(
          'p',
          '',
          'Вороны уже считают круги. Можно вернуться к последней записи. Можно встать целым, где упали, и пусть молчат, кто видел.',
        ),
      escape: 'nothing',
      actions: [
        ...(bookmark.isThere
          ? [
              {
                label: newest ? `Вернуться: ${newest.name}` : 'Вернуться',
                act: () => {
                  this.wake();
                  bookmark.goOn();
                },
              },
            ]
          : []),
        {
          label: 'Встать',
          act: () => {
            this.wake();
            Acts.rise(ui.play!, hero);
            ui.panels.close();
          },
        },
        {
          label: 'В главное меню',
          act: () => {
            this.wake();
            ui.toTitle();
          },
        },
      ],
    });
  }
}
