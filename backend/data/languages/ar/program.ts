import type { Texts } from '../texts.ts';

export const program: Texts['program'] = {
  emptyView: {
    noProgramMappedToYou: 'لا توجد {term_program_2} لديك بعد.',
  },
  selectAProgram: 'اختيار {term_program_1}',
};
