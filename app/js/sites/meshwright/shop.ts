/*
 * Holds the shop's goods and the address for orders. The shop page prints them as table rows, and
 * bindShop multiplies the same prices by the typed counts.
 */
import { siteHosts } from '#shell/sites/hosts.ts';

/** Where orders go. */
export const shopMail = `shop@${siteHosts.meshwright}`;

interface Ware {
  /**
   * Serves as the field name in the form and stands unquoted in a selector, so it must be a plain
   * word, unique, and neither buyer nor address.
   */
  id: string;
  /**
   * Appears both as markup on the page and as plain text in the letter.
   */
  name: string;
  price: number;
  about: string;
}

/** Prices in conventional units, as everything is priced in this part of 1998. */
export const wares: readonly Ware[] = [
  {
    id: 'book',
    name: 'Справочник Meshwright 2.04',
    price: 24,
    about: '412 страниц, лежит раскрытым и не захлопывается. На странице 207 след велосипеда.',
  },
  {
    id: 'disc',
    name: 'Диск «Сто сцен и один причал»',
    price: 15,
    about: 'Всё, что нарисовано в мастерской за три года, вместе с черновиками, за которые стыдно.',
  },
  {
    id: 'poster',
    name: 'Плакат с клавишами',
    price: 6,
    about: 'Метр на семьдесят. Закрывает ровно одну дырку в обоях и все вопросы про Ctrl+Shift+N.',
  },
  {
    id: 'mug',
    name: 'Кружка с видимыми гранями',
    price: 9,
    about: 'Шестнадцать граней. Чай внутри сглаженный.',
  },
  {
    id: 'shirt',
    name: 'Футболка «Нормали наружу»',
    price: 12,
    about: 'Размеры S, G и R. Шутка. Размеры обычные.',
  },
  {
    id: 'cube',
    name: 'Кубик деревянный, некрашеный',
    price: 4,
    about: 'Тот самый, с которого всё начинается. Ясень, масло, восемь точек, шесть граней, пожизненная гарантия.',
  },
];
