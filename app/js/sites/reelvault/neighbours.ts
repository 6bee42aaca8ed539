import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Куда ещё ходить, раз уж вам дома не сидится</h2>
<p>${elsewhere('flickcellar', 'Flickcellar')} пишет про кино. Длинно пишет, без передышки, и про звук понимает неправильно, я ему это в глаза говорил. А вы почитайте. Он хоть до конца досматривает.</p>
<p>${elsewhere('zevvo', 'Zevvo')}. Снимают чем попало, горизонт завален, голова обрезана! И ведь живые люди, чёрт бы их взял. Сижу, ругаюсь, смотрю до двух ночи.</p>
<p>${elsewhere('burrowtown', 'Хор грузчиков', '/stage/hor-gruzchikov')}. Те самые, с роялем. Поют и сейчас, по субботам, даром. И вы до сих пор не были? А чего ждёте?</p>`;
