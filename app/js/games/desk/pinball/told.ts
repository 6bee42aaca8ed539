import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
    ru: {
      title: 'Пинбол',
      lead: `<b>Пинбол</b> — игра, в которой шарик всё решил заранее, но вы можете его отговорить.`,
      sections: [
        {
          title: 'Стол «Глубина»',
          content: `Входит в [[orvane98|Orvane]]. Медузы, горка, рыба-удильщик с фонариком. Если медузы зажглись, а рыба улыбается, проверьте, держите ли вы клавиши.`,
        },
        {
          title: 'Толчок',
          content: `Стол можно толкнуть. Три раза он потерпит. На четвёртый обидится, и лапки повиснут, как рукава у пальто. В настоящих автоматах за этим следил грузик, в настоящих домах следит бабушка.`,
        },
      ],
    },
    en: {
      title: 'Pinball',
      lead: `In <b>pinball</b> the ball has decided everything beforehand, but you may talk it out of it. The table can be pushed three times. At the fourth it takes offence.`,
      sections: [],
    },
    caption: ['Шарик всё решил', 'The ball has decided'],
  },
  remark: {
    text: [
      'Пинбол! Я однажды был там пружиной. По замене. Полдня.',
      'Pinball! I was a spring in there once. As a substitute. Half a day.',
    ],
    excuse: ['Тестирую гравитацию', 'I am testing gravity'],
    more: [
      [
        'Не трясите стол. Ладно, трясите, только предупредите часы.',
        'Don’t shake the table. All right, shake it, but warn the clock.',
      ],
    ],
  },
};
