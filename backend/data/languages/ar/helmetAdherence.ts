import type { Texts } from '../texts.ts';

export const helmetAdherence: Texts['helmetAdherence'] = {
  title: 'الالتزام بارتداء الخوذة',
};
