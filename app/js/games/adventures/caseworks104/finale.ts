/*
 * Decides what a chosen target brings about and plays the ending. onFire() gets the id picked on
 * the target sheet: two ids only earn a refusal, the statue starts finale(), and the rest go to
 * shot(). The ending runs as one long script through the launch, a highway close-up in two stages
 * and the president's room, and sets g.ended when the picture is dark.
 */
import { C } from '../kit/paint/palette.ts';
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { computer, liftOff, shot } from './launches.ts';

/**
 * A voice without a speaker on the stage, so its colour and place are given by hand.
 */
const far = (g: Game, text: string) => g.say(null, text, { key: 'gavelfar', color: C.stone[4], x: 160, y: 36 });

/** The last missile has an address. */
export function* finale(g: Game): Script {
  yield* lines`
    drovik: Маяк один. Шоссе девяносто пять. Шесть метров мрамора и твоя кнопка, Плимб.
    plimb: Я нажму носом! Чтобы руки остались чистые!
  `(g);
  g.sfx('click');
  yield* liftOff(g, 'Ракета ушла. Цель: кандидат. Спасибо, что участвуете в выборах.');
  yield g.fadeOut(3);
  // Put up between the two fades, so the change is not seen. t0 marks when this stage began.
  g.closeup = { kind: 'highway', stage: 'stands', t0: g.time, words: { x: 160, y: 40 } };
  yield g.fadeIn(3);
  yield far(g, 'Я обещал стоять за страну. И стоял! Двести лет! А она выбрала уши!');
  yield far(g, 'Что это за звезда? Она падает? Она падает на м…');
  yield far(g, 'Передайте той женщине: я клялся не любить никого, кроме родины. Я соврал.');
  g.sfx('missile');
  yield 0.5;
  g.sfx('explosion');
  Object.assign(g.fx, { flash: 1, shake: 1.2 });
  // A new stage with its own t0, so its time starts again from zero, and with the words moved to
  // the lower part of the picture.
  g.closeup = { kind: 'highway', stage: 'flies', t0: g.time, words: { x: 160, y: 190 } };
  yield 2;
  yield* lines`
    plimb: Он рассыпался! Весь! Кроме головы!
    drovik: Голова пошла вверх. Такие всегда идут вверх.
  `(g);
  yield 2;
  yield far(g, 'Я ВИЖУ ВАШИ ДОМА! У ВАС У ВСЕХ ТЕКУТ КРЫШИ!');
  yield 1;
  yield g.fadeOut(3);
  // The close-up goes and the actors are moved while the screen is still dark.
  g.closeup = null;
  g.place('harnic', 'oval', 262, 182, 'w');
  Object.assign(g.actor('harnic'), { visible: true, act: '', keepAct: false, scripted: true });
  g.setRoom('oval', { x: 178, y: 180, dir: 'e' });
  g.place('plimb', 'oval', 214, 184, 's');
  // Placed again after the change of room, so that where he stands does not depend on what
  // setRoom() does with the actors.
  g.place('harnic', 'oval', 262, 182, 'w');
  yield g.fadeIn(3);
  yield* lines`
    slogan: СТРАНА СПАСЕНА! СТРАНА ПРОСИТ НЕ ПОВТОРЯТЬ!
    drovik: Вот и всё, господин президент. Войну я отменил: послал в Кселдор печенье.
    plimb: Дровик, быть президентом странно. Меня все слушают. А когда я говорю, никто не спорит.
    drovik: Об этом мечтают.
    plimb: А со мной всегда кто-нибудь спорил. Ты. Можно я обратно буду твой напарник?
  `(g);
  yield 0.8;
  yield* lines`
    drovik: Место занято. Там сидит один кролик. Подвинется, наверное.
    plimb: Я подвинусь! Я его знаю!
    harnic: По закону после президента страной управляет почётный секретарь. Ищу в списке. Нашёл.
  `(g);
  // The title chosen at his appointment comes back here; if none was stored, a general one stands
  // in.
  yield g.say('harnic', `«${String(g.flags.secTitle ?? 'Секретарь по всему')}». Это же я. Есть управлять страной.`);
  yield* lines`
    plimb: Вот лента! Она щекотная! И вот кнопка! Её не надо!
    harnic: Первый указ: никакой военной комнаты нет. И не было. ♪ И не бу-у-удет! ♪
    drovik: Пошли, Плимб. Пока он не дошёл до припева.
  `(g);
  yield g.fadeOut(1.5);
  // Comes last, so nothing counts as ended before the final words and the fade are over.
  g.ended = true;
}

/** What the button does. */
export function* onFire(g: Game, id: string): Script {
  // The ids come from targets(). 'kremlin' and 'pocket' launch nothing, so the player can choose
  // again; 'vottle', 'antarctica' and 'kseldor' fall through to shot().
  if (id === 'kremlin') {
    yield computer(g, 'Маяк «Кремль» не отвечает. Цель недоступна.');
    yield g.say('plimb', 'Они его нашли и повесили на ёлку! Он же мигает! Я бы тоже повесил!');
  } else if (id === 'pocket')
    yield* lines`
      drovik: В прицеле подкладка моего пиджака. Дырка знакомая. Не жмём.
      plimb: А там внутри красиво?
      drovik: Там квитанция за пиджак.
    `(g);
  else if (id === 'gavelton') yield* finale(g);
  else yield* shot(g, id);
}
