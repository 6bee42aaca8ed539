// What the partner knows, in the order in which it is needed.
import type { Game } from '../kit/stage/game.ts';
import { finale, GIFTS, placed, robotHere } from './story.ts';

const actOne = ({ f, inv }: Game): string =>
  f.labelRead
    ? 'Мы знаем адрес! Северный полюс! Машина на улице, она мёрзнет без дела!'
    : inv.includes('parcel')
      ? 'У посылки бирка в инее! Давай её погреем! У нас в бюро есть батарея, она тёплая и ничья!'
      : 'На полу посылка! Она дрожит! Возьмём её, пока она не ушла сама!';

const finaleHint = ({ f }: Game): string =>
  !f.santaUnder
    ? 'Над мастерской висит самолётик с шаром! Пусть Санта встанет под него! Скажем, что самолётик сломался, он же чинит!'
    : f.santaDizzy
      ? 'У него звёздочки! Рыба на пружине! Рыба! Рыба!'
      : 'Он под самолётиком! Отпусти шарик! Шарик хочет вниз!';

/** What keeps the three spirits here. */
const spirits = (g: Game): string => {
  const { f } = g;
  if (!f.lettersRead) return 'У Санты наверху гора писем! Он вышел, а письма нет! Почитаем? Они же кому-то!';
  if (!f.giftNibbet && !f.maryGot && !f.mazeSet)
    return g.has('maze')
      ? 'В прошлом есть нора, а у нас лабиринт! Они созданы друг для друга!'
      : 'Ниббет сидит у нас на карнизе! У него был лабиринт! Нам же нужен кто-нибудь маленький!';
  if (!f.giftNibbet && !f.maryGot)
    return 'Мама сидит в норе! Включи телевизор, там неправильно солят! Она не выдержит!';
  if (!f.giftNibbet) return 'Мэри надо подарить маленькому Ниббету! Сначала в машину-жука, потом в коробку!';
  if (!f.presentSeen) return 'Круглый дух стоит и не рассказывает! Спросим его! Он лопнет!';
  if (!f.giftRoach)
    return f.snowGot
      ? 'Сержант просил зиму! Снежок в жука! Потом руки помоем!'
      : 'На полюсе есть жёлтый снег! Сержант не уточнял цвет!';
  const [wish] = GIFTS.filter(({ flag }) => !f[flag]);
  return wish
    ? `Ещё не все подарки! «${wish.to}: ${wish.name.toLowerCase()}!» Я помню все письма! Я их выучил, они грустные!`
    : 'Всё подарили! Сейчас будет спасибо! Правда?';
};

const workshop = ({ f, inv }: Game): string | undefined =>
  f.topiary
    ? undefined
    : !f.canGot
      ? 'У дверей мастерской лейка! Она стоит одна!'
      : !f.tears
        ? 'В мастерской плачет эльф! Давай подставим ему что-нибудь, чтобы не пропало!'
        : inv.includes('can')
          ? 'Куст под окном хочет пить! У нас есть! Солёное!'
          : undefined;

const riders = ({ f, inv }: Game): string | undefined => {
  const has = (rider: string) => f[`${rider}Set`] || inv.includes(rider);
  if (!f.recordGot) return 'Куст дорос до окна! Залезем! Санта смотрит в другую сторону!';
  if (!has('war'))
    return f.bettyWound
      ? 'На улице бокс! Бетти готова! Я буду кричать!'
      : 'Ниббет открыл бокс, а у нас есть Бетти! Ключ от великана, вдруг подойдёт?';
  if (!has('plague'))
    return f.sick
      ? 'Я чихаю! Отведи меня к Воттлу! Я на него чихну по-дружески!'
      : 'У Воттла «Чума» только для больных! Я могу заболеть! Там, на улице, вкусные сосульки!';
  if (!has('hunger')) return 'В студии у доктора викторина! Приз с кухни! Там лошадка в каше!';
  if (!has('death')) return 'На штрафстоянке кто-то бледный на лошади! Спросим у Бромета, что у него убежало!';
  return undefined;
};

const ritual = (g: Game): string =>
  placed(g) < 4
    ? 'Поставим лошадок у полосатого столба в мастерской! Их должно быть четыре!'
    : 'Пластинку на патефон! Лошадки хотят музыку!';

export const plimbHint = (g: Game): string => {
  const { f } = g;
  if (robotHere(g)) return 'В окне робот! У него в затылке ключ! Давай поможем ему отдохнуть!';
  if (!f.poleSeen) return actOne(g);
  if (finale(g)) return finaleHint(g);
  if (f.santaDown) return 'Прочитай, что написано на ящике! Там сидит Санта! Ему, наверное, тесно!';
  if (f.demonOut) return spirits(g);
  return workshop(g) ?? riders(g) ?? ritual(g);
};
