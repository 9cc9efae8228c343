import type { Texts } from '../texts.ts';

export const program: Texts['program'] = {
  emptyView: {
    noProgramMappedToYou: 'Vous n’avez pas encore de {term_program_2}.',
  },
  selectAProgram: 'Choisir votre {term_program_1}',
};
