/** All that browsers need of this package: the settings that the app was built with. */
export default { expoConfig: JSON.parse(process.env.APP_MANIFEST) };
