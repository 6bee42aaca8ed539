import type { StoryModule } from './format.ts';

/** More of what is said on the way: proverbs first, then things that one only says while walking. */
export const banter: StoryModule = {
  talks: `
=== way_one_field
? with.soroka, with.ilda, t_way_lace -> a
# a
@soroka Один в поле не воин, а цель.
@ilda Двое в поле строй.
@soroka Двое в поле свидание!
@ilda …Строй.

=== way_dragon_last
? with.pen, with.soroka -> a
# a
@pen Дракона буди последним, а считай всех дважды.
@soroka Почему дважды?
@pen После первого раза обычно кого-то не хватает.

=== way_kind_word
? with.rogned, with.gamza -> a
# a
@rogned Доброе слово и зелью приятно.
@gamza Проверяли?
@rogned Я каждой припарке говорю: ты моя хорошая. И помогает! А которой не сказал, та щиплет.

=== way_guest
? with.ilda, with.pen -> a
# a
@ilda Незваный гость хуже…
@pen Хуже всего. Он же потом стоит в прихожей и думает, что рано пришёл.
@ilda Я про татя хотела.
@pen А я про себя.

=== way_horse
? with.soroka, with.rogned -> a
# a
@soroka Дарёному коню в зубы не смотрят.
@rogned Смотрят! Первым делом! Конь, может, только затем и подарен, чтобы посмотрели!

=== way_quiet_water
? with.gamza, with.dog -> a
# a
@gamza В тихом омуте кто водится?
@dog Гав.
@gamza Свидетель утверждает, что палка.

=== way_soup_war
? with.rogned, with.soroka, t_way_scarf -> a
# a
@soroka А ты когда человека зашиваешь, узелок на бантик?
@rogned На бантик только детям. И тебе в тот раз.
@soroka Я думала, показалось!

=== way_sleep
? with.ilda, with.soroka, t_way_fetch -> a
# a
@ilda Ты сегодня спала у входа.
@soroka Дуло.
@ilda Поэтому спят не у входа.
@soroka Так тебе дуло. Я загородила. Всё, иди, не смотри на меня.

=== way_stars
? with.pen, with.gamza, t_way_mist -> a
# a
@pen Сорок лет смотрел на одну звезду. Вон та. Привязался.
@gamza Могу оформить.
@pen На кого?
@gamza На всех. С вашим правом смотреть.

=== way_mother
? with.rogned, with.ilda, t_way_snore -> a
# a
@rogned Тебе мать пишет?
@ilda Пишет. «Дверь не держи, простынешь».
@rogned Умная женщина.
@ilda Я отвечаю: «Есть не держать». И держу.

=== way_thief_door
? with.soroka, with.ilda, quest.ilda=2 -> a
# a
@soroka Дверь, которую не проверил вор, проверит вора.
@ilda Моя никого не проверяла. Она просто была открыта.
@soroka Да. Я таким не доверяла. А теперь думаю: может, они так здороваются?

=== way_home
? quest.main>=12, with.soroka -> a
# a
@soroka Слушай, а у тебя где дом?
[origin=hn] @pc Сгорел.
[origin=mg] @pc В Башне. Я {g:вышел|вышла} в дверь.
[origin=ce] @pc Наверху. То есть внизу наверху.
[origin=se] @pc Ушёл дальше.
[origin=dn] @pc Под горой. Меня оттуда вынесли молча.
[origin=dc] @pc Где не найдут. Я тоже не найду.
@soroka Ну ничего. У нас вон котелок есть. Вокруг котелка всегда дом. Главное, не отходить.

=== way_name
? quest.name=3, with.rogned -> a
# a
@rogned Человека в кости проиграл. Себя! Имя! Я в мясной лавке всякое взвешивал, но чтоб имя на стол и без костей…
@rogned Хорошо, что вернули. Без имени даже диагноз не поставить.

=== way_whale
? quest.whale=2, with.pen -> a
# a
@pen Кит допел и начал новую. Шесть лет одно вступление.
@pen Надо будет зайти на припев.

=== way_gate
? quest.gate=3, with.ilda -> a
# a
@ilda Дверь без стены. Стоит, и все через неё ходят. Сбоку же обойти можно!
@ilda А не обходят. Я три часа смотрела. Никто.

=== way_mail
? quest.mail=3, with.gamza -> a
# a
@gamza Я читала чужие письма. По долгу службы.
@gamza Там везде одно и то же. «Как ты? Ты ел? Приезжай». Триста писем. Можно было прислать одно.
@gamza Нет. Нельзя было.
`,
};
