/*
 * Finds the hint that fits the state of the game, as a pair of texts for two advisers. The
 * function advice settles the broad phase first and either returns a fixed pair or passes on to
 * one of three ordered lists, from which first takes the earliest entry whose condition holds. No
 * progress is stored here: each call derives the hint anew from flags, inventory and the fight, so
 * it follows the player without being told. Order carries meaning throughout, because an entry may
 * rely on all those before it having failed.
 */
import type { Game } from '../kit/stage/game.ts';
import { husk } from './facts.ts';
import { fight, fighting } from './fight.ts';

// What comes next. The chief has written it down while he still could; the partner nearly knows.

interface Hint {
  /**
   * Any truthy result counts. It is called detached from its entry, so it must not use this.
   */
  when(g: Game): unknown;
  chief: string;
  plimb: string;
}
/**
 * The lists here end in an entry that holds at all times, so the fallback matters only for a list
 * without one; an empty list would still yield nothing.
 */
const first = (g: Game, hints: readonly Hint[]): Hint => hints.find(({ when }) => when(g)) ?? hints.at(-1)!;

/**
 * Conditions mostly name what is still missing, so the list reads as the steps left to do. With
 * uniGot and uniRed set and blisterOpen not, the first two entries fail and the third is given.
 */
const actOne: readonly Hint[] = [
  {
    // Testing blisterOpen as well silences the steps that lead to the gate once it is open,
    // whatever the other flags say.
    when: ({ flags }) => !flags.uniGot && !flags.blisterOpen,
    chief: 'Внутрь пускают по уровню. Уровни выдаёт телефон. Он любит тех, кто умеет проигрывать.',
    plimb: 'На Луне Бромет играет в крестики! Давай ему проиграем! Займём все уголки!',
  },
  {
    when: ({ flags }) => !flags.uniRed && !flags.blisterOpen,
    chief: 'Уровень показывает тепло? Тогда это градусник. Чем в нашем городе греют суп?',
    plimb: 'Бейджик холодненький! У мамы Воттла есть печка со звоночком!',
  },
  {
    when: ({ flags }) => !flags.blisterOpen,
    chief: 'Покраснел? Покажите тому, кто охраняет ворота. Пока не остыл.',
    plimb: 'Покажем дяде Харнику красненькое! Он обрадуется и подвинется!',
  },
  {
    when: ({ flags }) => !flags.knowLove && !flags.gastroGot,
    chief: 'В пузыре скучает один мрамор. Поговорите с ним о личном. Он сам начнёт, они все начинают.',
    plimb: 'Голова на колёсиках вздыхает! Спросим, кто её обидел! Кроме нас!',
  },
  {
    // gastroGot is tested along with rulesRead, so whoever gets through the call without reading
    // is not sent back to read.
    when: ({ flags }) => !flags.gastroGot && !flags.rulesRead,
    chief: 'Королеве звонят по правилам. Правила висят у неё на шкафу. На Земле.',
    plimb: 'У Квенны на шкафу бумажка! С буквами! Давай прочитаем, а потом позвоним с Луны!',
  },
  {
    when: ({ flags }) => !flags.gastroGot,
    chief: 'Говорите «мы», про размеры молчите, предлагайте стену, назначайте четверг.',
    plimb: 'Позвоним королеве из пузыря! Скажем «мы»! И «стена»! И «четверг»!',
  },
  {
    when: ({ flags }) => !flags.caseTaken && !flags.spoonTaken,
    chief: 'Дверь гуру без ручки, зато бра там похоже на ложку. У Доррина в лавке есть кое-что против ложек.',
    plimb: 'У дяди Доррина под стеклом талисман с ложкой! Возьмём вместе со стеклом!',
  },
  {
    // Holds only between taking the case and finding a place for it. Once it is in the partner or
    // under the module, the list moves on.
    when: ({ flags }) => flags.caseTaken && !flags.caseInPlimb && !flags.caseUnder && !flags.spoonTaken,
    chief: 'Рамка пищит? На вас. А на бывших президентов? Они вместительные.',
    plimb: 'Дай мне подержать витрину! Внутри! Прямо в лавке! На меня не пищит!',
  },
  {
    // Tests nothing else, so the flag has to be cleared when the case comes out; while it is set,
    // none of the later entries can be reached.
    when: ({ flags }) => flags.caseInPlimb,
    chief: 'Витрина в напарнике? На Луне, у модуля, примените к нему зелёный талисман. Отойдите.',
    plimb: 'Во мне углы! А у тебя талисман, от которого всё выходит! Пойдём к ракете на улице!',
  },
  {
    // The bill matters only as the means to the remote. With remoteGot set, this entry and the
    // next both drop out, even if billGot was never set.
    when: ({ flags }) => !flags.remoteGot && !flags.billGot,
    chief: 'Пульт от модуля стоит сто триллионов. На Луне это сувенир. Покажите Доррину свой уровень, он щедрый.',
    plimb: 'Покажем дяде Доррину бейджик! Он всем что-нибудь дарит! Ему больше некому!',
  },
  {
    when: ({ flags }) => !flags.remoteGot,
    chief: 'Сто триллионов у вас в кармане. Пульт у матери Воттла под колпаком. Считать умеете.',
    plimb: 'Мы богатые! Купим у мамы Воттла кнопочку!',
  },
  {
    // Relies on the entries above for the rest: with caseTaken and caseUnder set and remoteGot
    // too, they all fail and only the breaking is left.
    when: ({ flags }) => !flags.caseBroken,
    chief: 'Витрина под соплом, пульт у вас. Нажмите и отвернитесь.',
    plimb: 'Нажми на красненькую! Направь на старую ракету! Я уже закрыл уши ушами!',
  },
  {
    when: ({ flags }) => !flags.spoonTaken,
    chief: 'Витрина лопнула? Заберите талисман из осколков.',
    plimb: 'Там в осколках блестит! Под ракетой! Оно наше и тёплое!',
  },
  {
    when: () => true,
    chief: 'Наверх, по радуге. Бра у свинцовой двери считает себя ложкой. Разубедите.',
    plimb: 'На радуге кататься! А наверху погнём ту лампу, она похожа на ложку!',
  },
];
export const actOneHint = (g: Game): Hint => first(g, actOne);

/** He feels good, whatever happens; but he has seen where they went. */
const vices: readonly Hint[] = [
  {
    // Three errands in a fixed order: red until redDone, blue until blueDone, then green. Somebody
    // who starts with green still hears about red first.
    when: ({ flags }) => !flags.redDone && !flags.hangerTaken,
    chief:
      'Красный сидит то на горке, то на вывеске. До вывески нужен крючок. Ваш телевизор и так показывает одно и то же.',
    plimb: 'Красный катается в пузыре. Ему громко. У нас на телевизоре крючок. Можно взять. Можно не брать.',
  },
  {
    when: ({ flags }) => !flags.redDone && !flags.redEmpty,
    chief:
      'Красный вооружён и отстреливает всё, что к нему тянется. У вас талисман, от которого выходит всё, что внутри. В пистолете тоже есть внутри.',
    plimb: 'Красный громкий, потому что заряженный. Зелёный талисман всех выпускает. Пульки тоже хотят погулять.',
  },
  {
    // By now the hanger is taken and redEmpty is set, or one of the two entries above would have
    // answered.
    when: ({ flags }) => !flags.redDone,
    chief: 'Антенну в руки, и ждите под горкой. Каждые восемь секунд он лезет на вывеску.',
    plimb: 'Красный прыгает на вывеску. Его можно поймать за ножку. Он потом посмеётся.',
  },
  {
    when: ({ flags }) => !flags.blueDone,
    chief: 'Синий лежит на Луне на собственном хвосте. Загорает. Пригрейте ему бок, он и перевернётся. Ракетой.',
    plimb:
      'Синий лежит на Луне. Ему тепло с одной стороны. Если станет тепло с другой, он повернётся. Хвостиком вверх.',
  },
  {
    // The entries for green each test greenFed and one further step, so feeding him skips all that
    // remain at once. An item taken out of turn skips just its own entry.
    when: ({ flags }) => !flags.greenFed && !flags.gloveTaken,
    chief: 'Зелёный ест лавку. Разбудите хозяйку перчаткой, она вам сама всё отдаст. Перчатка в шкафу.',
    plimb: 'Зелёный кушает у мамы Воттла. Мама спит стоя. Моя перчатка в шкафу. Она будит.',
  },
  {
    when: ({ flags }) => !flags.greenFed && !flags.cheeseFree,
    chief: 'Ударьте мать Воттла. Господи, что я пишу. Перчаткой. Ради сыра.',
    plimb: 'Маму Воттла можно разбудить перчаткой. На минутку. Она добрая, когда пугается.',
  },
  {
    when: (g) => !g.flags.greenFed && !g.flags.cheeseTaken,
    chief: 'Сыр теперь бесплатный. Берите, пока она не передумала спать.',
    plimb: 'Сыр можно взять. Она сама сказала «даром». Хорошее слово.',
  },
  {
    when: ({ flags }) => !flags.greenFed && !flags.hatTaken,
    chief: 'У двери гуру в цилиндре сидит Ниббет. За сыр он согласится на любую роль.',
    plimb: 'Ниббет сидит в шляпе наверху радуги. Он любит сыр. Все что-нибудь любят.',
  },
  {
    when: ({ flags }) => !flags.greenFed,
    chief: 'Подайте зелёному блюдо дня. В шляпе. Крысу потом спасём, она сама себя спасёт.',
    plimb: 'Отнесём шляпу зелёному. Он её съест. Ниббету там будет о чём посчитать.',
  },
  {
    // Reached once redDone, blueDone and greenFed are all set, which leaves the last step with
    // green.
    when: () => true,
    chief: 'В зелёном крыса и счёт. Дайте им выйти. Талисман «всё наружу» ещё у вас?',
    plimb: 'Зелёному нужен талисман, от которого всё выходит. Выйдет всё. И он.',
  },
];
export const viceHint = (g: Game): Hint => first(g, vices);

const show: readonly Hint[] = [
  {
    // Being bound comes first, since the hints below speak of things to do with free hands.
    when: (g) => fight(g)?.bound && !g.has('mtal'),
    chief: '',
    plimb: 'Над колесом чашка! Когда будешь головой вверх, тянись налево!',
  },
  { when: (g) => fight(g)?.bound, chief: '', plimb: 'Талисман! Покажи его дяде гуру! Вы поменяетесь!' },
  {
    // Without a fight the optional chain gives undefined, which also differs from 'down';
    // fightHint called then would answer with the saw.
    when: (g) => !g.has('saw') && fight(g)?.lander !== 'down',
    chief: '',
    plimb: 'Пила висит у ящика! Он разрешит её взять, когда сам будет в ящике! Второй номер!',
  },
  {
    // Same test of the lander as above, so it is reached only with the saw in the pocket.
    when: (g) => fight(g)?.lander !== 'down',
    chief: '',
    plimb: 'Ракета висит на деревяшке! А у тебя пила! Дровик, ну ДЕРЕВЯШКА ЖЕ!',
  },
  {
    // The last entry needs both trap 4 and oddrickIn; if either is missing, this one stays.
    when: (g) => fight(g)?.trap !== 4 || !fight(g)?.oddrickIn,
    chief: '',
    plimb: 'Теперь нам нужен номер с ванной! Скажи ему «дальше»! И поменяйся с ним!',
  },
  {
    when: () => true,
    chief: '',
    plimb: 'Он в ванне! Труба под ванной! Кнопка у тебя! Я всё, я больше не подсказываю!',
  },
];
export const fightHint = (g: Game): Hint => first(g, show);

/**
 * Wraps a fixed pair in the shape of a Hint. Its condition is there for the type, as advice
 * returns the pair without asking it.
 */
const said = (chief: string, plimb: string): Hint => ({ when: () => true, chief, plimb });

/**
 * The first matching phase wins, so late phases stand before early ones whose flags may still be
 * set: with boiled and plimbSplit both true, the answer is the one for boiled. A running fight
 * outranks every flag but a missing caseOpen. The act one list is what remains when no phase
 * applies.
 */
export function advice(g: Game): Hint {
  const { flags } = g;
  if (!flags.caseOpen) return said('Возьмите трубку.', 'Телефон звонит! Возьми, вдруг это нас!');
  if (fighting(g)) return fightHint(g);
  if (flags.boiled)
    return said(
      'Гуру сварен? Напоите напарника. В баке кипячёная.',
      'Гуру сварился! А я хочу пить! В баке вода! Она больше не разговаривает!',
    );
  // Stands before plimbSplit, so the hints for the three colours stop as soon as he is whole, even
  // if the older flag remains.
  if (flags.plimbWhole)
    return g.roomId === 'vest'
      ? said('Дверь открыта. Входите.', 'Дверь открыта! Заходим! Я первый! Нет, ты! Нет, вместе!')
      : said(
          'Кролик цел? На Луну, в пузырь, по радуге и к гуру.',
          'Я опять целый! Поехали в пузырь, на радугу и к дяде гуру! Я ему всё скажу! Тремя голосами!',
        );
  if (flags.plimbSplit) return viceHint(g);
  if (flags.doorOpen)
    return said(
      'Дверь открыта. Поговорите с гуру. Спросите, чего ему не хватает.',
      'Дверь открыта! Пойдём к гуру! Спросим, чего ему не хватает!',
    );
  return actOneHint(g);
}

/** What the partner says when he is asked. */
export const plimbHint = (g: Game): string => advice(g).plimb;
/** The chief's notes are legible even when he is not. */
export const chiefHint = (g: Game): string => advice(g).chief;
/**
 * The same value as husk under a second name, so a change in facts.ts reaches the users of both.
 */
export const isCalm = husk;
