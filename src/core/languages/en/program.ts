export const programTexts = {
  emptyView: {
    noProgramMappedToYou: 'You have no {term_program_2} yet.',
  },
  selectAProgram: 'Select {term_program_1}',
};
