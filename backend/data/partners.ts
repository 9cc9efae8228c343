export interface Partner {
  partnerId: number;
  name: string;
  caption: string;
  url: string;
  colour: string;
  /** Search word for the partner's courses; empty if there is nothing to search for. */
  keyword: string;
}

/** Outside providers of courses. The ids are the platform's own. */
export const partners: Partner[] = [
  {
    partnerId: 8,
    name: 'edX',
    caption: 'University courses, free to try',
    url: 'https://www.edx.org/',
    colour: '#02262B',
    keyword: 'edx',
  },
  {
    partnerId: 7,
    name: 'Coursera',
    caption: 'Certificates from universities and companies',
    url: 'https://www.coursera.org/',
    colour: '#0056D2',
    keyword: 'coursera',
  },
  {
    partnerId: 1,
    name: 'Udemy',
    caption: 'Short courses for nearly everything, taught by people who do it',
    url: 'https://www.udemy.com/',
    colour: '#5022C3',
    keyword: 'udemy',
  },
  {
    partnerId: 9,
    name: 'getAbstract',
    caption: 'Books in ten minutes',
    url: 'https://www.getabstract.com/',
    colour: '#00857C',
    keyword: 'getabstract',
  },
  {
    partnerId: 18,
    name: 'Busuu',
    caption: 'Languages',
    url: 'https://www.busuu.com/',
    colour: '#116EEE',
    keyword: '',
  },
];

export const partnerById = (partnerId: number) => partners.find((one) => one.partnerId === partnerId);
