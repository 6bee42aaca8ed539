/*
 * Plays a short scene in a room after flags.boiled is set. The table pairs room ids with scripts,
 * and stretch looks up the current room and passes the script's steps on to its caller. A room
 * without an entry simply yields nothing.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** Between the boiled guru and the last sneeze the planet stretches; whoever walks about then hears it, once a room. */
const yawns: Readonly<Record<string, (g: Game) => Script>> = {
  vest: lines`
    plimb: Дверь! Мы победили! Ты молодец, что открылась!
    drovik: Она молчит. Но свинец как будто посветлел.
  `,
  blister: lines`
    tessick: Стоять! Всем! …Почему я сижу? Почему у меня коврик?
    gavelton: Несогласные! Я слышу несогласных! Граждане, я обещаю вам… что хотите!
    plimb: Они ругаются! Вежливо, спросонья! Как дома по утрам!
  `,
  moon: lines`
    harnic: В наушнике снова приказывают. Сорок семь приказов сразу. Три друг другу противоречат. Я… счастлив. Это разрешено?
    drovik: Спросите сорок восьмым.
  `,
  shop: lines`
    dorrin: Сын звонил! Сказал: «Па-а-ап, ну когда?» Слышали? «ПА-А-АП»! Я закрываюсь. Впервые в жизни закрываюсь я, а не меня.
  `,
  street: lines`
    passer: А-а-ах… Который час? Какой месяц? КТО ПОСТАВИЛ СЮДА СТОЛБ?!
    plimb: Улица потягивается! Смотри, она хрустнула!
    drovik: Ещё чихнёт, и проснётся. В баке на Луне осталось дело.
  `,
  vottle: lines`
    vottle: Что тут… кто тут… ДВЕНАДЦАТЬ БАНОК! ВЕСЫ! ПОЛКА! А-а-ах… Сейчас дозеваю и закричу!
  `,
  quenna: lines`
    quenna: Мы видели сон. В нём все были согласны. Кошмар. Где жезл?
  `,
  office: lines`
    closet: МММ! ММ ММММ!
    plimb: Вембрик проснулся и требует адвоката! И пиццу! И чтобы стул остался!
    drovik: Наш человек.
  `,
};

/** True when somebody has had his say. */
export function* stretch(g: Game): Script {
  const said = yawns[g.roomId];
  // The order of the tests matters: g.first is reached only when the flag is set and the room has
  // a scene. Asked earlier, it could use up the room's one turn before there was anything to play.
  // The key carries the room id, which keeps the rooms independent.
  if (g.flags.boiled && said && g.first(`yawn.${g.roomId}`)) yield* said(g);
}
