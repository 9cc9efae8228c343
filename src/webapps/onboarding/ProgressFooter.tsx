import { Fragment } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';

/** Shows the three steps, and which of them is open. */
export function ProgressFooter({ step }: { step: number }) {
  const { width } = useWindowDimensions();
  const { roleSelection, skillSelection, avatarSetup } = CurrentLanguage.Language.lxpOnboarding;
  const connector = { width: width / (PlatformHelper.isiOS() ? 20 : 15) };
  return (
    <View style={styles.strip}>
      {[roleSelection, skillSelection, avatarSetup].map((name, index) => {
        const id = index + 1;
        const isCurrent = id === step;
        return (
          <Fragment key={id}>
            {index > 0 && <View style={[styles.connector, connector]} />}
            <View style={styles.entry} aria-current={isCurrent ? 'step' : undefined}>
              {id < step ? (
                <View style={[styles.marker, styles.done]}>
                  <AppImage
                    fontIcon
                    renderOnlyIcon
                    source={ImageAssets.tickSVG}
                    size={12}
                    tintColor={CurrentTheme.Theme.WHITE}
                  />
                </View>
              ) : (
                <View style={[styles.marker, isCurrent && styles.current]}>
                  <AppText type={TextType.XSNORMAL} style={isCurrent ? styles.currentText : styles.quiet}>
                    {id}
                  </AppText>
                </View>
              )}
              <AppText type={TextType.XSNORMAL}>{fillTerms(name)}</AppText>
            </View>
          </Fragment>
        );
      })}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  strip: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: 8,
    minHeight: 50,
    paddingHorizontal: 16,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  marker: {
    minWidth: 20,
    minHeight: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.LIGHTGREY2,
    backgroundColor: Theme.WHITE,
  },
  current: { borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.PRIMARYCOLOR },
  done: { borderColor: Theme.SUCCESS, backgroundColor: Theme.SUCCESS },
  currentText: { color: Theme.WHITE },
  quiet: { color: Theme.LIGHTGREY3 },
  connector: { height: 2, backgroundColor: Theme.LIGHTGREY2 },
});
