/** All that browsers need of `expo-constants`: the settings that the app was built with. */
export default { expoConfig: JSON.parse(process.env.APP_MANIFEST) };
