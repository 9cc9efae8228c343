import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { FlashcardActivity } from '../deck/FlashcardActivity';
import type { MatchResult } from '../deck/FlashcardPage';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';
import type { FlashcardPageMetaData } from '../deck/FlashcardPageMetaData';
import type { ImageLoadingCallbacks } from '../useImageLoading';
import { FlashcardQuizQuestionItemRenderer } from './FlashcardQuizQuestionItemRenderer';
import { MatchCard } from './MatchCard';
import { type Matches, pairColor } from './matching';

interface FlashcardQuizMatchViewProps extends ImageLoadingCallbacks {
  questionItems: FlashcardPageItem[];
  sourceItems: FlashcardPageItem[];
  destinationItems: FlashcardPageItem[];
  pageMetaData: FlashcardPageMetaData;
  isAnswered: boolean;
  matchCorrectAnswers: MatchResult[];
  matches: Matches;
  onUpdateUserMatchOption: (matches: Matches) => void;
}

const NONE = -1;

/** Sources on one side, destinations on the other. Tapping one of each makes a pair. */
export function FlashcardQuizMatchView(props: FlashcardQuizMatchViewProps) {
  const { sourceItems, destinationItems, isAnswered, matches, onUpdateUserMatchOption, pageMetaData } = props;
  const { onLoadStart, onLoad } = props;
  const [activeSource, setActiveSource] = useState(NONE);

  const selectSource = (index: number) => {
    if (index === activeSource) setActiveSource(NONE);
    else if (matches.has(index)) {
      onUpdateUserMatchOption(new Map([...matches].filter(([source]) => source !== index)));
    } else setActiveSource(index);
  };
  const selectDestination = (index: number) => {
    onUpdateUserMatchOption(new Map([...matches, [activeSource, index]]));
    setActiveSource(NONE);
  };

  const sourceOf = (destination: number, { pageItemId }: FlashcardPageItem) =>
    isAnswered
      ? pageMetaData.getDestinationIndexForAnswered(pageItemId)
      : ([...matches].find(([, matched]) => matched === destination)?.[0] ?? NONE);
  const isActive = activeSource !== NONE;

  const renderSource = (item: FlashcardPageItem, index: number) => {
    const isSelected = index === activeSource || matches.has(index);
    return (
      <MatchCard
        pageItem={item}
        count={String(index + 1)}
        color={isAnswered || isSelected ? pairColor(index) : undefined}
        isLocked={isActive && index !== activeSource}
        isDisabled={isAnswered}
        isSelected={isSelected}
        isCorrect={isAnswered ? Boolean(props.matchCorrectAnswers[index]?.isCorrect) : undefined}
        onSelect={() => selectSource(index)}
        onLoadStart={onLoadStart}
        onLoad={onLoad}
        testID={`flashcard-source-${index + 1}`}
      />
    );
  };
  const renderDestination = (item: FlashcardPageItem, index: number) => {
    const source = sourceOf(index, item);
    const isMatched = source !== NONE;
    const letter = FlashcardActivity.getOptionsAlphaNumbering(index + 1);
    const freeColor = isAnswered ? CurrentTheme.Theme.GREY : undefined;
    return (
      <MatchCard
        pageItem={item}
        count={letter}
        color={isMatched ? pairColor(source) : freeColor}
        isLocked={isActive && isMatched}
        isDisabled={isAnswered || !isActive}
        isSelected={isMatched}
        onSelect={() => selectDestination(index)}
        onLoadStart={onLoadStart}
        onLoad={onLoad}
        testID={`flashcard-destination-${letter}`}
      />
    );
  };
  const rows = Math.max(sourceItems.length, destinationItems.length);
  return (
    <View>
      <FlashcardQuizQuestionItemRenderer
        isMatchOptions
        questionItems={props.questionItems}
        onLoadStart={onLoadStart}
        onLoad={onLoad}
      />
      {!isAnswered && (
        <AppText type={TextType.SMEDIUM} style={styles.hint}>
          {CurrentLanguage.Language.activity.flashcard.matchItems}
        </AppText>
      )}
      <View style={styles.pairs}>
        {Array.from({ length: rows }, (_, row) => (
          <View key={row} style={styles.row}>
            <View style={styles.half}>{sourceItems[row] && renderSource(sourceItems[row], row)}</View>
            <View style={styles.half}>
              {destinationItems[row] && renderDestination(destinationItems[row], row)}
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  hint: { marginTop: 10, textAlign: 'center', color: Theme.TEXTCOLORTWO },
  pairs: { margin: 10, borderWidth: 1, borderStyle: 'dashed', borderRadius: 5, borderColor: Theme.GREY8 },
  row: { flexDirection: 'row' },
  half: { width: '50%', justifyContent: 'center' },
});
