/*
 * Turns a text table of household activities into the ADS record, keyed by id, and answers which
 * of them a kind of thing offers. While the module loads, parseAd reads the columns and marks of
 * each row and hands every step to parseStep. The entries of SOCIALS are then written out in the
 * same row shape, parsed the same way and added after the table. adsOf searches the finished
 * record and remembers each answer. Since the record is built at load time, the constants it uses,
 * `needs`, `text` and `parseStep`, must stand above it.
 */
import { rows } from '../rules/core.ts';
import type { Age, Need } from '../rules/types.ts';
import { SOCIALS } from './socials.ts';

export interface Step {
  /**
   * Length of this step alone; an ad has no total of its own. The three steps of eat_egg, 2, 7 and
   * 6, make 15 minutes.
   */
  mins: number;
  /**
   * The second word of the step, a movement shared by many ads; `use` stands in when a step gives
   * its minutes only.
   */
  clip: string;
  /**
   * Signed amounts. A need the step does not touch has no key at all, not a zero, so readers must
   * allow for undefined.
   */
  gain: Partial<Record<Need, number>>;
  /** Energy does not fall while it lasts. */
  rests: boolean;
  /**
   * Set by `+food` alone and not derived from hunger: drink_tea has hunger+4 but no such mark.
   */
  food: boolean;
  /** Sits down on the chair before the thing, if there is one. */
  sit: boolean;
  /** The step is done at the nearest thing of this kind. */
  at: string;
  /** What happens when it begins, while it lasts, and when it is over. */
  first: string;
  /**
   * The name is shared by ads that go on alike: `~music` serves the stereo, the guitar, the piano
   * and the drums, so changing what it stands for touches them all.
   */
  during: string;
  /**
   * One name per step, because the parser stops at the first word with `>`.
   */
  last: string;
  /**
   * Which chore `>chore` is about. In the table the two marks come together: wash_dishes ends with
   * `chore` here in `last` and `dishes` in this field.
   */
  chore: string;
}
/**
 * One activity, from a table row or from SOCIALS. Marks that a row leaves out get a fallback in
 * parseAd, so every field is present on every ad.
 */
export interface Ad {
  /**
   * Also the key in ADS. If an id is used twice the later entry silently replaces the earlier one,
   * and the socials come after the table.
   */
  id: string;
  name: string;
  /** The bases that offer it. */
  objs: string[];
  /**
   * In the order they are written. `skill` points into this list by index, so a step inserted
   * before the teaching one means changing that number too.
   */
  steps: Step[];
  /**
   * Youngest age, `toddler` when the row has no `age` mark. bed_jump gives only `ageMax=teen`, so
   * it spans toddler to teen.
   */
  age: Age;
  ageMax: Age | '';
  /**
   * Parted by slashes in the row, as in `traits=genius/evil`; an empty list when there is no mark.
   * For socials this is the very array held in SOCIALS, so changing it here would change it there.
   */
  traits: string[];
  /**
   * Written as `job=id:level`, null without the mark.
   */
  job: [id: string, level: number] | null;
  /**
   * Tells the two sources apart. parseAd sets false, and the entry built from SOCIALS overrides it
   * with true, which works only because the override follows the spread.
   */
  person: boolean;
  /**
   * From the bare word `phone`, not from `icon=phone`: phone_call carries both, and it is the
   * first that counts.
   */
  phone: boolean;
  /**
   * In the table, borne by phone_fire and extinguish.
   */
  urgent: boolean;
  /**
   * In the table, rows with this mark give no `w`, so their weight is 0.
   */
  player: boolean;
  /**
   * adsOf does not filter on this. phone_call is hidden yet offered by the phone, so it comes back
   * with the others and the caller has to look at the flag.
   */
  hidden: boolean;
  /**
   * Holds one need at the most: `below=energy:60` on bed_nap becomes energy 60, and a row without
   * the mark gets an empty record.
   */
  below: Partial<Record<Need, number>>;
  /** Skill, minutes of practice for a minute, and the step that teaches; a book teaches up to a limit. */
  skill: [id: string, rate: number, step: number] | null;
  /**
   * Also a bare word. book_cook has it, while book_read has only the book icon and stays false.
   */
  book: boolean;
  /** How gladly somebody does it unasked. */
  weight: number;
  /**
   * `star` when the row names none. Socials take theirs from their section: heart for romance,
   * storm for mean, laugh for jokes and talk for the rest.
   */
  icon: string;
  /**
   * Only the name of a condition, such as `broken` for repair or `night` for telescope_look.
   * Nothing is tested here, so a new name also needs code that knows it.
   */
  when: string;
}

/**
 * The words parseStep accepts as gains. A need added to the type but not to this list would have
 * its amounts dropped without an error.
 */
const needs: Need[] = ['hunger', 'bladder', 'energy', 'hygiene', 'social', 'fun'];

/**
 * Id | name | offered by | steps | marks. A step: minutes, movement, needs it changes, `@thing`, `!first`, `~during`,
 * `>last`, `+rests`, `+food`, `+sit`, `+chore:dishes`.
 */
const text = `
bed_sleep|Спать|bed,crib|420 sleep energy+100 +rests|w=0 icon=moon
bed_nap|Вздремнуть|bed,sofa,lounger|70 sleep energy+22 +rests|w=1 icon=moon below=energy:60
bed_read|Читать в постели|bed|45 readLie fun+26 ~book|w=2 icon=book age=child
bed_jump|Прыгать на кровати|bed|15 jump fun+30 energy-6|ageMax=teen w=3 icon=star
bed_make|Заправить кровать|bed|6 use|traits=neat w=2 icon=broom
bed_think|Смотреть в потолок|bed,sofa|25 lie fun+9|w=1 icon=star
bed_monster|Проверить, кто под кроватью|bed|5 kneel fun+6|ageMax=child w=2 icon=eye
sofa_sit|Посидеть|sofa,armchair,bench,picnic|25 sit fun+10 energy+2 +rests|w=1 icon=chair
sofa_read|Читать газету|armchair,sofa|30 read fun+22|w=2 age=child icon=news
sofa_cushions|Поискать мелочь под подушками|sofa|4 use >coins|player icon=coin
chair_rock|Качаться|armchair|25 sit fun+12|w=2 icon=chair traits=elderSoul/familyOriented/loner
eat_snack|Перехватить кусок|fridge|3 use @fridge;8 eatStand hunger+26 +food|w=0 icon=food
eat_egg|Сварить одно яйцо|stove|2 use @fridge !egg;7 stir;6 eatStand hunger+34 >eggDone|w=0 age=child icon=egg skill=cooking:.6:1
cook_meal|Готовить|stove|3 use @fridge;9 chop @counter;18 stir !cook;3 use @counter >serve|w=0 age=teen icon=pot skill=cooking:1:2
eat_meal|Поесть|counter,table,stove|2 use !take;14 eat hunger+60 fun+3 +food +sit >plate|w=0 icon=food when=serving
eat_leftovers|Доесть вчерашнее|fridge|3 use !take;13 eat hunger+50 fun+3 +food +sit >plate|w=0 icon=food when=leftovers
store_food|Убрать еду в холодильник|fridge|4 use >store|w=0 icon=fridge when=meals
drink_water|Выпить воды|kitchen_sink,sink|2 drink hunger+1 bladder-4|w=1 icon=drop
drink_juice|Налить сока|fridge|2 use;4 drink hunger+8 fun+4 bladder-8|w=2 icon=drop
drink_tea|Выпить чаю|stove|6 stir;10 drink hunger+4 fun+9 energy+3 bladder-14 +sit|w=3 age=child icon=cup
fridge_look|Постоять перед холодильником|fridge|4 think fun+2|w=1 icon=fridge
fridge_clean|Выбросить то, что было едой|fridge|9 use fun-3 >spoiled|player icon=trash
wash_dishes|Мыть посуду|kitchen_sink|14 wash >chore +chore:dishes|w=0 age=child icon=drop
dishwasher_run|Запустить посудомойку|dishwasher|5 use >chore +chore:dishes|w=0 age=child icon=drop
trash_out|Вынести мусор|trash|5 carry >chore +chore:trash|w=0 age=child icon=trash
trash_dig|Порыться в баке|trash|9 dig fun+6 hygiene-25 >scrap|traits=slob/lucky player icon=trash
toilet_use|В туалет|toilet|5 sitToilet bladder+100 >flush|w=0 icon=wc
toilet_read|Засесть с газетой|toilet|18 readToilet bladder+100 fun+16 >flush|w=0 age=teen icon=news
scrub_toilet|Чистить унитаз|toilet|11 scrub hygiene-6 >chore +chore:toilet|w=0 age=teen icon=broom
sink_hands|Помыть руки|sink,kitchen_sink|3 wash hygiene+14|w=1 icon=drop
sink_teeth|Чистить зубы|sink|4 wash hygiene+18|w=1 icon=tooth
shower_take|Принять душ|shower|14 shower hygiene+100 energy+2|w=0 age=child icon=shower
shower_sing|Петь в душе|shower|18 singShower hygiene+100 fun+18|traits=artistic/excitable/goodHumor w=1 icon=note
bath_take|Принять ванну|bath|32 bathe hygiene+100 fun+14 energy+5|w=0 icon=shower
bath_bubbles|Ванна с пеной и уткой|bath|40 bathe hygiene+100 fun+30|w=0 ageMax=child icon=star
mirror_speech|Говорить с зеркалом|mirror|25 talk fun+8 ~mirror|w=2 age=child icon=mask skill=charisma:.9:0
mirror_faces|Корчить рожи|mirror|8 laugh fun+14|w=1 icon=mask
mirror_admire|Полюбоваться собой|mirror|12 admire fun+12|traits=flirty/perfectionist w=4 icon=star
dresser_change|Сменить рубашку|dresser|4 use >dress|player icon=shirt
dresser_tidy|Разложить носки по характеру|dresser|14 use fun+4|traits=neat/perfectionist w=3 icon=broom
tv_watch|Смотреть телевизор|tv|50 sitWatch fun+42 +sit ~tv|w=5 icon=tv
tv_news|Смотреть новости|tv|25 sitWatch fun+12 +sit ~tv|w=1 age=teen icon=tv
tv_cook|Смотреть «Пригорело»|tv|30 sitWatch fun+20 +sit ~tv|w=1 age=teen icon=pot skill=cooking:.5:0
tv_sport|Спортивные новости вслух|tv|40 cheerSit fun+30 +sit ~tv|traits=athleticSoul/excitable w=3 icon=ball
tv_workout|Зарядка с телевизором|tv|30 exercise fun+8 energy-16 hygiene-18 ~workout|w=1 age=teen icon=ball skill=athletic:.9:0
radio_listen|Слушать музыку|stereo|30 sway fun+26 ~music|w=3 icon=note
stereo_listen|Послушать, что у соседей уже не так громко|stereo|30 sway fun+24 ~music|hidden icon=note
stereo_dance|Танцевать|stereo|25 dance fun+34 energy-8 hygiene-6 ~music|w=3 icon=note skill=dance:1:0
party_dance|Танцевать, как будто гости ушли|stereo|25 dance2 fun+36 energy-8 ~music|w=1 icon=note skill=dance:1:0
radio_static|Слушать помехи|stereo|15 think fun+10|traits=genius/neurotic w=1 icon=note
computer_play|Играть на компьютере|computer|50 type fun+46 +sit|w=4 age=child icon=pc
computer_chat|Переписываться с незнакомыми|computer|35 type !online social+26 fun+8 +sit|w=2 age=teen icon=talk
job_find|Искать работу|computer|6 type !online +sit >jobFind|player age=teen icon=job
job_home|Работать на дому|computer|60 type fun-10 +sit >jobHome|player age=teen icon=job
write_novel|Писать роман|computer|90 type fun+6 +sit ~write|player age=teen icon=pen skill=writing:1:0
write_practice|Писать письма в редакцию|computer|40 type fun+10 +sit|w=2 age=teen icon=pen skill=writing:.9:0
computer_hack|Зайти, куда не просили|computer|45 type fun+20 +sit >hack|traits=genius/evil player age=teen icon=mask skill=logic:.7:0
homework_do|Делать уроки|desk,computer,table|45 write fun-6 +sit ~homework|w=0 age=child ageMax=teen icon=book when=homework
homework_help|Помочь с уроками|desk,table|30 write social+14 +sit ~helpHome|player age=teen icon=book when=helpwork
desk_draw|Рисовать на обоях|desk|20 write fun+24 +sit|ageMax=child w=3 icon=pen skill=painting:.3:0
phone_chat|Поболтать по телефону|phone|2 phone !ring;24 phone social+34 fun+8|w=2 age=child icon=phone phone
phone_call|Позвонить|phone|2 phone !ring;22 phone social+36 fun+8 >called|hidden phone icon=phone
phone_prank|Спросить, не горит ли вода|phone|6 phone fun+24|ageMax=teen w=1 icon=phone phone
phone_pizza|Заказать пиццу|phone|5 phone >pizza|player age=teen icon=food phone
phone_maid|Вызвать уборку|phone|5 phone >maid|player age=teen icon=broom phone
phone_repair|Вызвать мастера|phone|5 phone >repairman|player age=teen icon=wrench phone
phone_order|Купить взамен пропавшего|phone|5 phone >order|hidden age=teen icon=basket phone
phone_police|Заявить о краже|phone|6 phone >police|player age=teen icon=badge phone when=theft
phone_fire|Вызвать пожарных|phone|3 phone >firemen|player age=child icon=fire phone urgent when=anyfire
phone_nanny|Вызвать няню|phone|5 phone >nanny|player age=teen icon=baby phone
phone_wedding|Назначить свадьбу|phone|12 phone social+6 >wedding|player age=adult icon=heart phone when=engaged
phone_party|Устроить вечеринку|phone|12 phone social+6 >party|player age=teen icon=star phone
book_read|Читать|bookshelf|45 read fun+32 +sit|w=3 age=child icon=book
book_cook|Читать поваренную книгу|bookshelf|45 read fun+6 +sit|w=1 age=teen icon=pot skill=cooking:.9:0 book
book_fix|Читать «Починим сами»|bookshelf|45 read fun+4 +sit|w=1 age=teen icon=wrench skill=handiness:.9:0 book
book_logic|Читать задачник|bookshelf|45 read fun+4 +sit|w=1 age=child icon=chess skill=logic:.9:0 book
book_garden|Читать «Огурец и люди»|bookshelf|45 read fun+8 +sit|w=1 age=teen icon=leaf skill=gardening:.9:0 book
book_fish|Читать «Клевало вчера»|bookshelf|45 read fun+8 +sit|w=1 age=child icon=fish skill=fishing:.9:0 book
book_own|Читать своё|-|40 read fun+34|hidden icon=book
book_aloud|Читать вслух|bookshelf|30 read fun+20 social+6|traits=familyOriented/elderSoul w=2 age=teen icon=book
book_sort|Расставить книги по цвету|bookshelf|20 use fun+8|traits=neat/perfectionist w=3 icon=broom
paint|Рисовать|easel|120 paint fun+22 ~paint|w=2 age=child icon=brush skill=painting:1:0
paint_scrap|Выбросить холст|easel|3 use fun-6 >scrapCanvas|player icon=trash when=canvas
guitar_play|Играть на гитаре|guitar|35 guitar fun+32 ~music|w=3 age=child icon=note skill=guitar:1:0
guitar_take|Взять гитару с собой|guitar|2 use >takeGuitar|player age=teen icon=note when=own
guitar_sad|Сыграть грустное|guitar|20 guitar fun+16|traits=tearful/artistic w=2 icon=note skill=guitar:1:0
piano_play|Играть на пианино|piano|40 piano fun+30 ~music|w=3 age=child icon=note skill=piano:1:0
piano_one|Одним пальцем|piano|12 piano fun+10|ageMax=child w=3 icon=note skill=piano:.5:0
drums_play|Стучать в барабаны|drums|25 drums fun+40 energy-8 ~music|w=3 age=child icon=note
chess_play|Играть в шахматы|chess|50 ponder fun+22 +sit >chess|w=3 age=child icon=chess skill=logic:1:0
chess_study|Разобрать чужое поражение|chess|35 ponder fun+10 +sit|w=1 age=teen icon=chess skill=logic:1.1:0
telescope_look|Смотреть на звёзды|telescope|35 peer fun+28|w=3 age=child icon=star skill=logic:.8:0 when=night
telescope_spy|Смотреть на соседей|telescope|25 peer fun+34 social+4 >spy|w=1 age=teen icon=eye
treadmill_run|Бежать на месте|treadmill|40 runPlace fun+4 energy-24 hygiene-34 ~workout|w=2 age=teen icon=ball skill=athletic:1.1:0
weights_lift|Поднимать штангу|weights|40 lift energy-26 hygiene-34 ~workout|w=2 age=teen icon=ball skill=athletic:1.2:0
punchbag_hit|Бить грушу|punchbag|30 punch fun+16 energy-22 hygiene-30 ~workout|w=2 age=teen icon=ball skill=athletic:1.1:0
tinker|Ковыряться|workbench,tv,stereo,computer,dishwasher|45 tinker fun+8 ~tinker|traits=handy/genius w=2 age=teen icon=wrench skill=handiness:1:0
build_thing|Мастерить|workbench|60 tinker fun+20 ~tinker >gadget|w=2 age=teen icon=wrench skill=handiness:1:0
repair|Починить|tv,stove,stereo,computer,dishwasher,toilet,sink,kitchen_sink,shower,bath,fridge|50 repair fun-6 >repaired|w=0 age=teen icon=wrench skill=handiness:1:0 when=broken
upgrade|Улучшить|-|90 tinker >upgraded|hidden age=teen icon=wrench skill=handiness:1.2:0
sew|Шить|sewing|45 tinker fun+18 >sewn|w=2 age=teen icon=shirt
toy_play|Играть|toybox,toy|35 play fun+46|ageMax=child w=6 icon=toy
toy_talk|Поговорить с куклой о жизни|toybox,toy|20 play fun+22 social+12|ageMax=child w=2 icon=toy
toy_remember|Вспомнить детство|toybox,toy|15 kneel fun+16|age=teen w=1 icon=toy
pool_play|Катать шары|pool_table|40 poolShot fun+38|w=4 age=teen icon=ball
pinball_play|Играть на автомате|pinball|25 pinball fun+36|w=4 age=child icon=ball
darts_throw|Метать дротики|darts|25 throw fun+28|w=3 age=child icon=ball
fireplace_sit|Греться у камина|fireplace|35 warm fun+24 energy+3|w=3 icon=fire
fireplace_letters|Сжечь письма|fireplace|6 throw fun+10 >burnt|player age=teen icon=fire
plant_water|Полить|plant,flowerbed|3 water fun+4|w=2 age=child icon=drop
plant_talk|Поговорить с цветком|plant|12 talk fun+12 social+6|traits=greenThumb/loner/goodTrait w=4 icon=leaf
aquarium_watch|Смотреть на рыбу|aquarium|20 peer fun+20|w=2 icon=fish
aquarium_feed|Покормить рыбу|aquarium|3 use fun+5|w=2 age=child icon=fish when=tank
tank_put|Посадить рыбу в аквариум|aquarium|5 use >tankPut|hidden icon=fish
tank_take|Забрать рыбу|aquarium|5 use >tankTake|player icon=fish when=tank
pond_stock|Выпустить рыбу в пруд|pond|4 use >pondStock|hidden icon=fish
pond_look|Смотреть, что в пруду|pond|15 peer fun+14 >scanPond|w=2 icon=fish
pond_fish|Рыбачить в пруду|pond|90 fish fun+26 ~fish|w=2 age=child icon=fish skill=fishing:1:0
fish_here|Рыбачить|-|120 fish fun+26 ~fish|hidden age=child icon=fish skill=fishing:1:0
fish_look|Посмотреть, кто здесь живёт|-|12 peer fun+6 >scan|hidden age=child icon=eye
garden_plant|Посадить|garden|9 dig >plant|hidden age=child icon=leaf skill=gardening:1:0
garden_water|Полить грядки|garden|7 water >water|w=3 age=child icon=drop skill=gardening:.9:0 when=dry
garden_weed|Полоть|garden|12 dig hygiene-8 >weed|w=2 age=child icon=leaf skill=gardening:1:0 when=weeds
garden_feed|Удобрить|garden|6 dig hygiene-8 >feed|player age=child icon=leaf skill=gardening:1:0 when=plant
garden_harvest|Собрать урожай|garden|10 pick fun+8 >harvest|w=6 age=child icon=basket skill=gardening:1:0 when=fruit
garden_dig|Убрать сухое|garden|8 dig fun-4 >digOut|player age=child icon=trash when=dead
produce_eat|Съесть плод|-|6 eatStand hunger+22 +food|hidden icon=food
produce_juice|Выжать сок|-|8 stir;4 drink hunger+16 fun+8|hidden icon=drop
collect_pick|Подобрать|-|3 pick >collect|hidden age=child icon=basket
grill_cook|Жарить на гриле|grill|22 grill fun+12 !cook >serve|w=1 age=teen icon=fire skill=cooking:1:0
picnic_eat|Накрыть на улице|picnic|16 eat hunger+36 fun+14|w=1 icon=food when=daytime
mailbox_check|Проверить почту|mailbox|3 use >mail|w=3 age=child icon=mail
pay_bills|Оплатить счета|mailbox|6 use >payBills|w=0 age=teen icon=coin when=bills
paper_read|Почитать газету|mailbox|18 read fun+16 >paper|w=4 age=teen icon=news when=paper
trampoline_jump|Прыгать на батуте|trampoline|20 jump fun+44 energy-10|w=5 icon=star
swing_ride|Качаться на качелях|swing|20 swing fun+36|w=4 icon=star
climb|Лазить|climber|20 climb fun+34 energy-6|ageMax=teen w=5 icon=star
sand_dig|Копать до другой стороны|sandbox|30 play fun+40 hygiene-20|ageMax=child w=6 icon=toy
tub_soak|Греть кости|hot_tub|40 bathe fun+38 hygiene+20 energy+4|w=3 age=child icon=shower
hammock_lie|Лежать в гамаке|lounger|40 lie fun+30 energy+6 +rests|w=3 icon=chair
birds_watch|Смотреть на голубей|birdbath|20 peer fun+16|w=2 icon=eye
gnome_ask|Спросить гнома|gnome|6 talk fun+12|traits=neurotic/easilyImpressed w=4 icon=mask
gnome_kick|Пнуть гнома|gnome|2 punch fun+10 >gnome|traits=evil/hotHeaded w=2 icon=mask
fountain_coin|Бросить монету|fountain,well|3 throw fun+8 >wishCoin|w=1 age=child icon=coin
fountain_wash|Умыться в фонтане|fountain,birdbath|8 wash hygiene+24 fun+6|traits=slob/partyAnimal w=1 icon=drop
hydrant_pat|Похлопать гидрант|hydrant|2 use fun+4|w=0 icon=drop
statue_view|Смотреть искусство|statue,picture|12 admire fun+14|w=2 icon=brush
tomb_mourn|Вспомнить ушедших|tomb|12 cry fun-2 social+8|w=1 icon=star
dog_house|Залезть в будку|doghouse|9 kneel fun+16|ageMax=child w=2 icon=toy
boxes_open|Разобрать одну коробку|boxes|20 dig fun+2 >box|w=1 age=child icon=basket
coat_try|Примерить чужой зонт|coat|4 use fun+5|w=0 icon=shirt
clock_wind|Завести часы|clock|3 use|traits=elderSoul/perfectionist w=2 icon=clock
detector_test|Проверить датчик|detector|3 use fun-2 >beep|traits=neurotic w=3 icon=fire
alarm_set|Включить сигнализацию|alarm|2 use >alarm|player age=teen icon=badge
crib_rock|Укачать|crib|12 hug social+14 >soothe|player age=teen icon=baby when=baby
crib_sing|Спеть колыбельную|crib|15 sing social+16 >soothe|player age=teen icon=note when=baby
stove_check|Проверить плиту|stove|4 peer >stoveChecked|traits=neurotic w=0 icon=fire
extinguish|Тушить|stove,grill,fireplace,tv,sofa,counter,armchair,fridge,bookshelf,table,lamp,chair,desk,dresser,cupboard,computer,stereo,bed|30 beat ~beat|urgent w=0 age=teen icon=fire when=burning
clean_soot|Отчистить копоть|stove,grill,fireplace,tv,sofa,counter,armchair,fridge,bookshelf,table,lamp,chair,desk,dresser,cupboard,computer,stereo,bed|18 scrub hygiene-10 >clean|w=0 age=child icon=broom when=burnt
mop|Вытереть лужу|-|6 sweep >chore +chore:puddle|hidden age=child icon=broom
floor_sleep|Уснуть на полу|-|180 sleepFloor energy+42 +rests|hidden icon=moon
pee_self|Не успеть|-|3 shiver bladder+100 hygiene-60 >accident|hidden icon=drop
jog|Бегать по городу|-|1 run|hidden age=teen icon=ball
walk_town|Пройтись|-|1 walk|hidden icon=walk
sing_yard|Петь во дворе|-|15 sing fun+18|hidden traits=excitable/artistic age=child icon=note
stretch|Делать зарядку|-|20 exercise fun+6 energy-8|hidden age=child icon=ball skill=athletic:.6:0
tell_jokes|Рассказывать анекдоты прохожим|-|20 talk fun+16 social+18|hidden age=teen icon=laugh skill=charisma:.8:0
music_concert|Играть за монеты|-|60 guitar fun+20 >busk|hidden age=teen icon=note skill=guitar:1:0
meditate|Помолчать как следует|-|40 meditate fun+10 energy+8|hidden age=teen icon=star
cloud_watch|Смотреть на облака|-|25 lieFloor fun+18|hidden icon=star
`;

/**
 * Reads one step. `14 eat hunger+60 fun+3 +food +sit >plate` gives 14 minutes, the clip `eat`, a
 * gain of hunger 60 and fun 3, `food` and `sit` true, and `plate` as what happens last.
 */
const parseStep = (source: string): Step => {
  // Minutes and movement go by position, the other words may stand in any order. Without the trim,
  // a space after a semicolon would make an empty first word and push the minutes into the place
  // of the movement.
  const [mins = '5', clip = 'use', ...words] = source.trim().split(/\s+/);
  const gain: Step['gain'] = {};
  // Finds the first word that begins with the mark and cuts the mark off, so `+chore:dishes` gives
  // `dishes`. A second word with the same mark is ignored.
  const of = (mark: string) => words.find((word) => word.startsWith(mark))?.slice(mark.length) ?? '';
  // If a step names the same need twice, the later amount replaces the earlier; they are not added
  // up.
  for (const word of words) {
    // Letters, a sign and a whole number: `bladder-4` gives -4. `+rests` begins with its sign and
    // does not match, and the empty array then leaves `need` undefined. A fraction does not match
    // either, which is why the social gain is rounded before it is written into a row: 7 minutes
    // make 11.2, stored as 11.
    const [, need, amount] = /^([a-z]+)([+-]\d+)$/.exec(word) ?? [];
    // A misspelt need ends here as well: it is skipped without an error and the step merely lacks
    // that gain.
    if (needs.includes(need as Need)) gain[need as Need] = Number(amount);
  }
  // Flags are compared as whole words, marked names by their beginning, so a longer word that
  // starts with `+sit` would not set `sit`.
  return {
    mins: Number(mins),
    clip,
    gain,
    rests: words.includes('+rests'),
    food: words.includes('+food'),
    sit: words.includes('+sit'),
    at: of('@'),
    first: of('!'),
    during: of('~'),
    last: of('>'),
    chore: of('+chore:'),
  };
};

/**
 * Builds an ad from five columns, of which only the marks may be missing; without steps the split
 * would throw. bed_nap gives the bases bed, sofa and lounger, one step of 70 minutes, weight 1,
 * the moon icon, and `toddler` as its age because it names none. A lone `-` for the bases means
 * that no thing offers it.
 */
function parseAd([id, name, objs, steps, marks = '']: string[]): Ad {
  // Value of a `key=value` mark, or undefined. The key must follow a space or the start and be
  // followed at once by `=`, which keeps `age` from matching `ageMax`. It goes into the pattern as
  // it is, so keys have to be plain letters.
  const of = (key: string) => new RegExp(`(?:^| )${key}=(\\S+)`).exec(marks)?.[1];
  // Looks for a whole word between single spaces, so `icon=book` does not count as `book`.
  const is = (key: string) => marks.split(' ').includes(key);
  // `skill=cooking:1:2` on cook_meal gives one minute of practice for a minute, taught by the step
  // at index 2. Counting starts from 0, so that is the third one, `18 stir !cook`.
  const [skill, rate, step] = (of('skill') ?? '').split(':');
  // Both halves must be written: a job without its level would get NaN.
  const [job, level] = (of('job') ?? '').split(':');
  // The need before the colon becomes the key of the record and the number after it the value;
  // here too a missing number would turn into NaN.
  const [low, limit] = (of('below') ?? '').split(':');
  return {
    id: id!,
    name: name!,
    objs: objs === '-' ? [] : objs!.split(','),
    steps: steps!.split(';').map(parseStep),
    age: (of('age') ?? 'toddler') as Age,
    ageMax: (of('ageMax') ?? '') as Age | '',
    traits: of('traits')?.split('/') ?? [],
    job: job ? [job, Number(level)] : null,
    person: false,
    phone: is('phone'),
    urgent: is('urgent'),
    player: is('player'),
    hidden: is('hidden'),
    below: low ? { [low]: Number(limit) } : {},
    skill: skill ? [skill, Number(rate), Number(step)] : null,
    book: is('book'),
    weight: Number(of('w') ?? 0),
    icon: of('icon') ?? 'star',
    when: of('when') ?? '',
  };
}

/** Everything that can be done with a thing, alone, or with somebody. */
export const ADS: Readonly<Record<string, Ad>> = Object.fromEntries([
  ...rows(text).map((row) => [row[0]!, parseAd(row)] as const),
  ...Object.values(SOCIALS).map(({ id, name, clip, mins, age, traits, section }): [string, Ad] => [
    id,
    {
      ...parseAd([
        id,
        name,
        '-',
        `${mins} ${clip} social+${Math.round(mins * 1.6)}`,
        `age=${age} icon=${section === 'romance' ? 'heart' : section === 'mean' ? 'storm' : section === 'jokes' ? 'laugh' : 'talk'}`,
      ]),
      person: true,
      traits,
    },
  ]),
]);

/**
 * Answers of adsOf by base. Nothing clears them, which holds as long as ADS does not change after
 * loading.
 */
const offers = new Map<string, readonly Ad[]>();
/** What can be done with a thing of this base. */
export function adsOf(base: string): readonly Ad[] {
  // A base that offers nothing is remembered as well: its empty array counts as true, so the
  // search is not repeated.
  const known = offers.get(base);
  if (known) return known;
  // The base must equal a listed name exactly, and the ads come in the order of ADS. Socials and
  // rows with `-` have no bases and never turn up here.
  const found = Object.values(ADS).filter(({ objs }) => objs.includes(base));
  offers.set(base, found);
  // The caller gets the remembered array itself, not a copy. Sorting or trimming it in place would
  // change the answer for everybody who asks later.
  return found;
}
