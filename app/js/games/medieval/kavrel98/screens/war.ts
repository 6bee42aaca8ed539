import { make } from '#lib/make.ts';
import * as Acts from '../play/acts.ts';
import { later, type RoadAction } from '../play/later.ts';
import { returnLine, returnsOf, tableWaits, villainAssault, warOrder } from '../play/war.ts';
import { nameOfItem } from '../tables/items.ts';
import type { UI } from '../ui.ts';

/** The villain's table: who goes where, and who came back. */
export function openWar(ui: UI): void {
  const play = ui.play!;
  const why = tableWaits(play);
  if (why) {
    ui.hud.toast(why, 3);
    return;
  }
  const { army } = later;
  if (!army) return;
  let [squad, isLed, said] = [0, false, ''];
  const show = () => {
    const targets = Object.entries(army.TARGETS);
    const orders = Object.entries(army.ORDERS).flatMap(([kind, { name }]) =>
      targets.map(([target, { name: goal }]) => ({
        label: `${name}: ${goal}`,
        stays: true,
        act: () => {
          const done = warOrder(play, squad, kind, target, isLed);
          said = done.text;
          if (done.isLed) ui.resume();
          else again();
        },
      })),
    );
    ui.panels.open({
      title: 'Военный стол',
      body: () =>
        make(
          'div',
          '',
          ...(said ? [make('p', 'kvr-note', said)] : []),
          ...returnsOf(play.S)
            .slice(-6)
            .map((back) => make('p', '', 'день ', make('b', '', String(back.day)), ` ${returnLine(back)}`)),
        ),
      actions: [
        { label: `Отряд ${squad + 1}`, stays: true, act: () => ((squad = (squad + 1) % 4), again()) },
        { label: isLed ? 'Поведу сам' : 'Пойдут без меня', stays: true, act: () => ((isLed = !isLed), again()) },
        ...orders,
        ...(['goat', 'forest'] as const).map((way) => ({
          label: way === 'goat' ? 'Приступ: козьей тропой' : 'Приступ: трактом',
          stays: true,
          act: () => {
            const done = villainAssault(play, way);
            said = done.text;
            if (done.ok) ui.resume();
            else again();
          },
        })),
        { label: 'Отойти', act: () => ui.closeAll() },
      ],
    });
  };
  const again = () => {
    ui.panels.back();
    show();
  };
  show();
}

/** What stands on a road and belongs to somebody. */
export function openRoad(ui: UI, road: RoadAction): void {
  const play = ui.play!;
  const { caravan } = later;
  if (!caravan) return;
  const { S } = play;
  if (road.kind === 'tree') ui.felling = { spot: road.spot, t: 0, tick: 0 };
  else if (road.kind === 'harness') {
    const led = caravan.lead(S, road.caravan);
    if (!led.ok) ui.hud.toast(led.why);
  } else if (road.kind === 'store') {
    const left = caravan.deposit(S, S.player);
    if (left) ui.hud.toast(`${left.name}: сложено ${left.n}`);
  } else {
    let said = '';
    const show = () =>
      ui.panels.open({
        title: 'Телега',
        body: said || 'Доски тёплые, верёвка в два пальца.',
        escape: () => ui.closeAll(),
        actions: [
          ...road.goods.map((goods) => ({
            label: goods === 'bells' ? 'Снять бубенцы' : `Взять: ${nameOfItem(goods).toLowerCase()}`,
            stays: true,
            act: () => {
              said = Acts.cartTake(play, road.caravan, road.cart, goods);
              ui.panels.back();
              show();
            },
          })),
          { label: 'Отойти', act: () => ui.closeAll() },
        ],
      });
    show();
  }
}
