export const italicFaces: Record<string, () => number> = {
  'NunitoSans-Regular': () =>
    require('@expo-google-fonts/nunito-sans/400Regular_Italic/NunitoSans_400Regular_Italic.ttf'),
  'NunitoSans-Bold': () =>
    require('@expo-google-fonts/nunito-sans/700Bold_Italic/NunitoSans_700Bold_Italic.ttf'),
  'RobotoCondensed-Light': () =>
    require('@expo-google-fonts/roboto-condensed/300Light_Italic/RobotoCondensed_300Light_Italic.ttf'),
  'RobotoCondensed-Bold': () =>
    require('@expo-google-fonts/roboto-condensed/700Bold_Italic/RobotoCondensed_700Bold_Italic.ttf'),
};
