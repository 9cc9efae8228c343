import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { FlashcardActivity } from '../deck/FlashcardActivity';
import { FlashcardPageItem } from '../deck/FlashcardPageItem';
import { FlashcardPageMetaData } from '../deck/FlashcardPageMetaData';
import { FlashcardImageItemView } from '../items/FlashcardImageItemView';
import { FlashcardTextItemView } from '../items/FlashcardTextItemView';
import type { ImageLoadingCallbacks } from '../useImageLoading';
import { type OptionMark, optionMark } from './optionMarks';

export interface FlashcardQuizOptionsProps extends ImageLoadingCallbacks {
  optionItems: Map<string, FlashcardPageItem[]>;
  correctOptions: string[];
  /** The keys of the options that are chosen now, or were in the saved answer. */
  userAnswer: string[];
  isAnswered: boolean;
  onUpdateUserOption: (group: string) => void;
  pageMetaData: FlashcardPageMetaData;
}

interface OptionProps extends ImageLoadingCallbacks {
  items: FlashcardPageItem[];
  letter: string;
  mark: OptionMark;
  /** Whether this option was chosen but is wrong, even if the learner doesn't see that yet. */
  isMissed: boolean;
  isPictureOnly: boolean;
  isMultiChoice: boolean;
  isDisabled: boolean;
  onPress: () => void;
}

const { TEXT, IMAGE } = FlashcardPageItem.TYPE;

function colorsOf(mark: OptionMark) {
  const { SUCCESS, ALERT, PRIMARYCOLOR, FLASH_CARD_SUCCESS, FLASH_CARD_ALERT } = CurrentTheme.Theme;
  const colors = {
    plain: { text: undefined, ground: undefined },
    chosen: { text: PRIMARYCOLOR, ground: ColorHelper(PRIMARYCOLOR).alpha(0.1).css() },
    right: { text: SUCCESS, ground: FLASH_CARD_SUCCESS },
    wrong: { text: ALERT, ground: FLASH_CARD_ALERT },
  };
  return colors[mark];
}

function NumberMark({ letter, mark }: Pick<OptionProps, 'letter' | 'mark'>) {
  const { SUCCESS, ALERT, WHITE } = CurrentTheme.Theme;
  const { correct, wrong } = CurrentLanguage.Language.activity.quiz;
  if (mark === 'right' || mark === 'wrong') {
    return (
      <AppImage
        fontIcon
        renderOnlyIcon
        source={mark === 'right' ? ImageAssets.correctSVG : ImageAssets.wrongSVG}
        size={20}
        tintColor={mark === 'right' ? SUCCESS : ALERT}
        accessibilityLabel={mark === 'right' ? correct : wrong}
      />
    );
  }
  const isChosen = mark === 'chosen';
  return (
    <View style={[styles.badge, isChosen && styles.chosenBadge]}>
      <AppText type={TextType.XSSEMIBOLD} style={[styles.letter, isChosen && { color: WHITE }]}>
        {letter}
      </AppText>
    </View>
  );
}

function Option(props: OptionProps) {
  const { mark, letter, isPictureOnly, isMissed, isDisabled, onLoadStart, onLoad } = props;
  const { text: color, ground } = colorsOf(mark);
  const tagsStyles = useMemo(
    () => (color ? { p: { color }, span: { color }, li: { color } } : undefined),
    [color],
  );
  const { GREY7, ALERT } = CurrentTheme.Theme;
  const tint = isMissed && isDisabled ? ALERT : color;
  const items = props.items.map((item) => {
    if (item.itemType === TEXT) {
      return (
        <FlashcardTextItemView
          key={item.pageItemId}
          itemContent={item.itemContent}
          tagsStyles={tagsStyles}
          viewContainerStyle={styles.optionText}
        />
      );
    }
    if (item.itemType !== IMAGE) return null;
    return (
      <FlashcardImageItemView
        key={item.pageItemId}
        pageItem={item}
        onLoadStart={onLoadStart}
        onLoad={onLoad}
        canCheckAspectRatio={!isPictureOnly}
        containerStyle={isPictureOnly ? styles.square : styles.rounded}
      />
    );
  });
  return (
    <Touchable
      onPress={props.onPress}
      disabled={isDisabled}
      role={props.isMultiChoice ? 'checkbox' : 'radio'}
      aria-checked={mark !== 'plain'}
      testID={`flashcard-option-${letter}`}
      style={[
        isPictureOnly ? styles.pictureTile : styles.tile,
        { backgroundColor: ground },
        !isPictureOnly && color ? { borderColor: color } : undefined,
      ]}
    >
      {isPictureOnly ? (
        <View style={[styles.pictureFrame, { borderColor: color ?? GREY7 }]}>
          <View style={styles.strip}>
            <NumberMark letter={letter} mark={mark} />
          </View>
          {items}
          {tint && <View style={[styles.tint, { backgroundColor: tint }]} />}
        </View>
      ) : (
        <>
          <NumberMark letter={letter} mark={mark} />
          <View style={styles.items}>{items}</View>
        </>
      )}
    </Touchable>
  );
}

/** The options of a question, each with a letter. */
export function FlashcardQuizOptionItemRenderer(props: FlashcardQuizOptionsProps) {
  const { optionItems, correctOptions, userAnswer, isAnswered, pageMetaData } = props;
  const { questionConfig, questionResponse } = pageMetaData;
  const isPictureOnly = pageMetaData.getTemplateId() === FlashcardPageMetaData.QUIZ_TEMPLATE_IDS.TEMPLATE_5;
  const canReattempt = (questionConfig?.reattemptCount ?? 0) > (questionResponse?.pastAttemptsCount ?? 0);
  return (
    <View style={isPictureOnly ? styles.pictures : styles.options}>
      {[...optionItems].map(([group, items], index) => {
        const isChosen = userAnswer.includes(group);
        const isCorrectOption = correctOptions.includes(group);
        return (
          <Option
            key={group}
            items={items}
            letter={FlashcardActivity.getOptionsAlphaNumbering(index + 1)}
            mark={optionMark({ isChosen, isCorrectOption, isAnswered, canReattempt })}
            isMissed={isChosen && !isCorrectOption}
            isPictureOnly={isPictureOnly}
            isMultiChoice={Boolean(questionConfig?.getIsMultiChoice())}
            isDisabled={isAnswered}
            onPress={() => props.onUpdateUserOption(group)}
            onLoadStart={props.onLoadStart}
            onLoad={props.onLoad}
          />
        );
      })}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  options: { padding: 16, gap: 10 },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 12,
    borderWidth: 1,
    borderColor: Theme.GREY7,
    borderRadius: 8,
    backgroundColor: Theme.WHITE,
  },
  items: { flex: 1 },
  optionText: { paddingHorizontal: 12 },
  rounded: { borderRadius: 8, marginVertical: 8, width: '95%', alignSelf: 'center' },
  badge: {
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.BORDER2,
  },
  chosenBadge: { backgroundColor: Theme.PRIMARYCOLOR },
  letter: { color: Theme.TEXTCOLORFIVE },
  pictures: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 400,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-around',
    rowGap: 12,
    paddingVertical: 16,
  },
  pictureTile: { width: '47%', borderRadius: 8 },
  pictureFrame: { height: 150, borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  strip: {
    height: 35,
    justifyContent: 'center',
    alignItems: 'flex-start',
    paddingHorizontal: 8,
    borderBottomWidth: 1,
    borderBottomColor: Theme.GREY,
    backgroundColor: Theme.WHITE,
  },
  square: { aspectRatio: 1 },
  tint: { ...StyleSheet.absoluteFill, opacity: 0.3, pointerEvents: 'none' },
});
