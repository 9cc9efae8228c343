import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppRatingStars } from '../../content/AppRatingStars';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { readingColumn } from '../../ui/columns';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInView } from '../../ui/useInView';
import { submitModuleRating } from './submitModuleRating';

interface RateModuleProps {
  moduleId: number;
  onRated: (rating: number) => void;
}

const REFRESH_DELAY = 1000;

/** A bar that asks the learner to rate the module, and the sheet with the stars. */
export function RateModule({ moduleId, onRated }: RateModuleProps) {
  const sheet = useRef<ModalBoxHandle>(null);
  const [rating, setRating] = useState(0);
  const [isSending, setIsSending] = useState(false);
  const { bottom } = useSafeAreaInsets();
  const { common, creatorEconomy } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  const submit = async () => {
    setIsSending(true);
    const failure = await submitModuleRating(moduleId, rating);
    setIsSending(false);
    if (failure) {
      showFailureBriefly(common.alert.somethingWentWrong);
      return;
    }
    sheet.current?.close();
    setTimeout(() => fireRefreshEvents('ratedModule'), REFRESH_DELAY);
    onRated(rating);
  };

  return (
    <>
      <BottomBar isBare isShown={useInView()}>
        <Touchable
          onPress={() => sheet.current?.open()}
          style={[styles.bar, { paddingBottom: bottom + 14 }]}
          testID="rate-module"
        >
          <AppText type={TextType.LSEMIBOLD} style={styles.barText}>
            {creatorEconomy.rateThisModule}
          </AppText>
          <AppImage fontIcon renderOnlyIcon source={ImageAssets.rating} size={24} tintColor={Theme.WHITE} />
        </Touchable>
      </BottomBar>
      <AppModalBox
        ref={sheet}
        animationDuration={0}
        backdropColor={Theme.BLACK}
        backButtonClose={!isSending}
        style={styles.sheet}
      >
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
          {creatorEconomy.ratingHeader}
        </AppText>
        <AppText type={TextType.SEMIBOLD} style={styles.text}>
          {creatorEconomy.ratingDesc}
        </AppText>
        <AppRatingStars rating={rating} starSize={30} onPress={setRating} containerStyle={styles.stars} />
        <View style={styles.buttons}>
          <Touchable
            onPress={() => sheet.current?.close()}
            disabled={isSending}
            style={styles.later}
            testID="rating-later"
          >
            <AppText type={TextType.SEMIBOLD} style={styles.laterText}>
              {creatorEconomy.LATER}
            </AppText>
          </Touchable>
          <AppButton
            buttonNeutral
            title={creatorEconomy.SUBMIT}
            onPress={() => void submit()}
            disabled={rating === 0 || isSending}
            showSpinner={isSending}
            testID="rating-submit"
          />
        </View>
      </AppModalBox>
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    ...readingColumn,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingTop: 14,
    paddingHorizontal: 20,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  barText: { color: Theme.WHITE },
  sheet: { width: '88%', maxWidth: 420, padding: 24, alignItems: 'center', gap: 12 },
  title: { textAlign: 'center', color: Theme.TEXTCOLOR },
  text: { textAlign: 'center', color: Theme.TEXTCOLORSIX },
  stars: { marginVertical: 12, alignSelf: 'center' },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    justifyContent: 'flex-end',
    gap: 12,
  },
  later: { minHeight: 42, justifyContent: 'center', paddingHorizontal: 16 },
  laterText: { color: Theme.PRIMARYCOLOR },
});
