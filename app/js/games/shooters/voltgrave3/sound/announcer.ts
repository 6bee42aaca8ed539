/**
 * The commentator: what he cries, what stands on the screen for those who read, and how he says it where nobody speaks
 * English. He has not breathed since the second part.
 */
export const lines = {
  prepare: ['And the stadium holds its breath!', 'Стадион замер!', 'Стадио́н за́мер!'],
  taken_lead: ['And we go into the lead!', 'Мы впереди!', 'И мы́ впереди́!'],
  tied_lead: ['All square! My poor heart!', 'Ничья! Сердце, держись!', 'Ничья́! Се́рдце, держи́сь!'],
  lost_lead: ['We have thrown it away!', 'Упустили! Ну как же так!', 'Упусти́ли! Ну ка́к же та́к!'],
  frags_3: ['Three to go!', 'Ещё три фрага!', 'Ещё три́ фра́га!'],
  frags_2: ['Two! Nobody sits!', 'Два! Трибуны стоят!', 'Два́! Трибу́ны стоя́т!'],
  frags_1: ['One! One frag!', 'Один! Один фраг!', 'Оди́н! Оди́н фра́г!'],
  minutes_5: ['Five minutes, and it is anybody’s match!', 'Пять минут, и ещё не вечер!', 'Пя́ть мину́т, и ещё не ве́чер!'],
  minutes_1: ['One minute! I cannot look!', 'Минута! Я не могу смотреть!', 'Мину́та! Я́ не могу́ смотре́ть!'],
  sudden_death: ['The next frag is golden!', 'Следующий фраг золотой!', 'Сле́дующий фра́г золото́й!'],
  you_win: ['Victory! Did you see that?!', 'Победа! Вы это видели?!', 'Побе́да! Вы́ э́то ви́дели?!'],
  you_lose: ['That is sport. It hurts.', 'Это спорт. Это больно.', 'Э́то спо́рт. Э́то бо́льно.'],
  red_wins: ['Red! Red are the champions!', 'Красные! Чемпионы красные!', 'Кра́сные! Чемпио́ны кра́сные!'],
  blue_wins: ['Blue! Blue are the champions!', 'Синие! Чемпионы синие!', 'Си́ние! Чемпио́ны си́ние!'],
  excellent: ['A double!', 'Дубль!', 'Ду́бль!'],
  impressive: ['From the halfway line!', 'С центра поля!', 'С це́нтра по́ля!'],
  humiliation: ['Oh, the shame of it!', 'Какой позор!', 'Како́й позо́р!'],
  spree: ['Nobody can stop this!', 'Не остановить!', 'Не останови́ть!'],
  denied: ['Snatched from under his nose!', 'Из-под носа!', 'И́з-под но́са!'],
  midair: ['On the volley!', 'С лёта!', 'С лёта!'],
  quad: ['Four times the power! Run!', 'Урон вчетверо! Бегите!', 'Уро́н вче́тверо! Беги́те!'],
  battlesuit: ['A wall! A solid wall!', 'Стена! Непробиваемая стена!', 'Стена́! Непробива́емая стена́!'],
  regen: ['A second wind!', 'Второе дыхание!', 'Второ́е дыха́ние!'],
  compote: ['Compote! A new man!', 'Компот! Как заново родился!', 'Компо́т! Как за́ново роди́лся!'],
  rail_top: ['The rail is taken! Heads down!', 'Рельса взята! Головы вниз!', 'Ре́льса взята́! Го́ловы вни́з!'],
  perfect: ['A clean sheet!', 'Сухой матч!', 'Сухо́й ма́тч!'],
  accuracy: ['What an eye!', 'Вот это глаз!', 'Во́т э́то гла́з!'],
  first_blood: ['And the first frag is in!', 'Счёт открыт!', 'Счёт откры́т!'],
  revenge: ['Old scores are settled!', 'Должок вернули!', 'Должо́к верну́ли!'],
  fell: ['An own goal!', 'Автогол!', 'Автого́л!'],
  lava: ['What a dive! Nought from the judges!', 'Нырок! Судьи ставят ноль!', 'Ныро́к! Су́дьи ста́вят но́ль!'],
  welcome: ['Good evening, and welcome to Voltgrave!', 'Добрый вечер, болельщики!', 'До́брый ве́чер, боле́льщики!'],
  tier_done: ['We are through!', 'Проходим дальше!', 'Прохо́дим да́льше!'],
  all_done: ['Sensation! Klavdia is beaten!', 'Сенсация! Клавдия побеждена!', 'Сенса́ция! Кла́вдия побеждена́!'],
  new_tier: ['On to the next round!', 'Выходим в следующий круг!', 'Выхо́дим в сле́дующий кру́г!'],
  paused: ['Do not go away!', 'Не переключайтесь!', 'Не переключа́йтесь!'],
  demo: ['Let us see that again!', 'Повтор!', 'Повто́р!'],
  last_place: ['Last! The fans are leaving!', 'Последние! Трибуны пустеют!', 'После́дние! Трибу́ны пусте́ют!'],
  code: ['Referee! Is the referee asleep?!', 'Куда смотрит судья?!', 'Куда́ смо́трит судья́?!'],
  goodbye: ['Good night, sports fans!', 'До новых встреч в эфире!', 'До но́вых встре́ч в эфи́ре!'],
} as const satisfies Record<string, readonly [said: string, shown: string, inRussian: string]>;

/** Spoken English phrases by their keys. */
export const SAY: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(lines).map(([key, [said]]) => [key, said]),
);
