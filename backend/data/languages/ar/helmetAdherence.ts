import type { Texts } from '../texts.ts';

export const helmetAdherence: Texts['helmetAdherence'] = {
  fetchingProvider: 'جارٍ جلب بيانات المزوّد…',
  redirecting: 'جارٍ فتح صفحة المزوّد…',
  title: 'الالتزام بارتداء الخوذة',
};
