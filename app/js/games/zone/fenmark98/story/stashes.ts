/*
 * Lists the hidden stores of the land, each written as one compact row that `stash` expands into a
 * definition with items, money and perhaps a lock. A few of them hold what the errands ask for,
 * and some hold the key to another.
 */
import type { StashDef } from '../rules/bag.ts';

/**
 * The place serves as id and, with `stash_` before it, as marker name, so a place can have one
 * stash only. `locked` names the item that opens it and is left out when there is none. Mind the
 * chain when moving keys: the windmill holds `key_icehouse`, which opens the forester's stash, and
 * that one holds `key_tanks` for the tanks.
 */
const stash = (place: string, name: string, items: string, money = 0, locked?: string): StashDef => ({
  id: place,
  name,
  marker: `stash_${place}`,
  items: items.split(' ').map((row) => {
    // `nails*3` becomes three nails, and a bare `conserva` counts as one. Only the star separates,
    // so the x in `ammo_12x70*2` stays part of the id.
    const [id, count = '1'] = row.split('*') as [string, string?];
    return [id, Number(count)] as const;
  }),
  money,
  ...(locked && { locked }),
});

/** `id*count`; ammunition in boxes. Each tells a little of whoever left it. */
export const STASHES: readonly StashDef[] = [
  stash('start', 'Рюкзак под корягой', 'bandage*2 conserva vobla ammo_9x18', 60),
  stash('lighthouse', 'Ящик смотрителя', 'spectacles lens tea*2 ammo_flare', 40),
  stash('pumphouse', 'Крысиное гнездо', 'ladle nails*3 spring_steel*2 bread', 15),
  stash('stoyanka', 'Железный ящик докера', 'ammo_12x70*2 oil tape sausage', 90),
  stash('tavrovsk', 'Рундук под лестницей', 'kompot*2 pickles ammo_9x18 valerian', 20),
  stash('checkpoint', 'Сейф КПП', 'ammo_5.45*2 medkit_army f1', 0),
  stash('kitehawk2', 'Парашютная сумка', 'medkit_army ammo_5.45 antirad*2 energy', 0),
  stash('oakpine', 'Дупло', 'honey rope ammo_12x76 vobla*3', 35),
  stash('substation', 'Щитовая', 'accum wire*4 valve*2', 0),
  stash('kiln', 'Печная ниша', 'bell_tongue vodka*2 ammo_7.62 lotsman', 120),
  stash('petrol', 'Касса заправки', 'rook ammo_12x70*2 energy*3', 640),
  stash('chapel', 'Под половицей', 'iodine*2 bread tea ammo_9x18*2', 5),
  stash('watertower', 'Ящик метеоролога', 'weather_log antirad valve ammo_5.45', 0),
  stash('farm', 'Крайний улей', 'queen_bee pickles*4 ammo_12x70 zelenka*2', 30),
  stash('pond', 'Рыбацкий короб', 'vobla*6 rope vodka', 10),
  stash('halt', 'Камера хранения', 'guitar_strings sgushch*2 ammo_9x18*2 kompot', 110),
  stash('sawmill', 'Ящик с опилками', 'repair_kit oil*2 ammo_12x76*2 nails*5', 200),
  stash('quarry', 'Взрывной склад', 'f1*5 ammo_7.62*2 medkit', 0),
  stash('forester', 'Ледник', 'honey*2 sausage*4 pump ammo_12x76*3 key_tanks', 80, 'key_icehouse'),
  stash('bunker', 'Холодильник Объекта 7', 'serum medkit_lab*2 antirad*3 vydra ammo_9x39*2', 0, 'key_bunker'),
  stash('hide', 'Короб на вышке', 'left_boot ammo_7.62x54*2 tea', 0),
  stash('kitehawk5', 'Аварийный контейнер', 'medkit_army*2 ammo_5.45ap*2 energy*2', 0),
  stash('raft', 'Ивовый садок', 'vobla*8 honey', 0),
  stash('northpost', 'Тумбочка у двери', 'ferry_handle conserva*2 ammo_5.45', 25),
  stash('windmill', 'Мучной ларь', 'bread*6 key_icehouse ammo_12x70', 45),
  stash('pioneers', 'Шкаф вожатой', 'class_journal sgushch*4 valerian*2 iodine*3', 0),
  stash('kitehawk3', 'Ящик под креслом пилота', 'ammo_5.45 medkit energy', 0),
  stash('mast', 'Шкаф связиста', 'valve*3 wire*3 tea*2 ammo_9x39', 70),
  stash('dachas', 'Погреб', 'pickles*6 kompot*4 vodka*2 twin', 130),
  stash('graveyard', 'Рубка буксира', 'buoy_lamp diver rope*2 shurup ammo_9x18*3', 260),
  stash('tanks', 'Сейф нефтебазы', 'anchor_tag ammo_5.45ap*3 armor_suit', 1500, 'key_tanks'),
  stash('bell', 'Ниша звонаря', 'amber bread iodine', 0),
];
