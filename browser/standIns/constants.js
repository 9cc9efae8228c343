/** Of all that the package tells, a browser needs the settings that the app was built with. */
export default { expoConfig: JSON.parse(process.env.APP_MANIFEST) };
