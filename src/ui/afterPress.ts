/** Only browsers have to wait: on phones a field keeps its focus until the press has ended. */
export const afterPress = (run: () => void) => run();
