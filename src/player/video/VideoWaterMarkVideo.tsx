import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { CachedImage } from '../../ui/pictures/CachedImage';

const WIDTH = 200;
const STAYS = 8000;

const randomUpTo = (limit: number) => Math.floor(Math.random() * Math.max(0, Math.floor(limit)));

/** Shows the learner's name over the video, every few seconds at another place. */
export function VideoWaterMarkVideo() {
  const { width, height } = useWindowDimensions();
  const [place, setPlace] = useState({ top: 0, left: 0 });
  useEffect(() => {
    const timer = setInterval(
      () => setPlace({ left: randomUpTo(width - WIDTH), top: randomUpTo(height - WIDTH) }),
      STAYS,
    );
    return () => clearInterval(timer);
  }, [width, height]);

  const { firstName, lastName, userName } = AppHelper.getAppUser();
  const learner = `${firstName} ${lastName}-${userName}`;
  const logo = ApplicationSettingsHelper.getWaterMarkImageUrl;
  return (
    <View style={[styles.mark, place]} testID="video-watermark">
      {Boolean(logo) && <CachedImage source={{ uri: logo }} resizeMode="contain" style={styles.logo} />}
      <AppText type={TextType.SNORMAL} style={styles.text}>
        {logo ? learner : `${AppSwitchDataHelper.getWhiteLabelAppConfig().APP_NAME} \n${learner}`}
      </AppText>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  mark: {
    position: 'absolute',
    width: WIDTH,
    opacity: 0.3,
    backgroundColor: Theme.BLACK,
    pointerEvents: 'none',
  },
  logo: { width: WIDTH, height: 50 },
  text: { textAlign: 'center', color: Theme.WHITE },
});
