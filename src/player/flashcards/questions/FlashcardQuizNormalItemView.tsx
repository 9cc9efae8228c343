import { View } from 'react-native';
import { questionName } from '../../questionName';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';
import {
  FlashcardQuizOptionItemRenderer,
  type FlashcardQuizOptionsProps,
} from './FlashcardQuizOptionItemRenderer';
import { FlashcardQuizQuestionItemRenderer } from './FlashcardQuizQuestionItemRenderer';

interface FlashcardQuizNormalItemViewProps extends Omit<FlashcardQuizOptionsProps, 'optionItems'> {
  groupedItemsInAPage: { question: FlashcardPageItem[]; options: Map<string, FlashcardPageItem[]> };
}

/** A question with options to choose from. */
export function FlashcardQuizNormalItemView({
  groupedItemsInAPage: { question, options },
  ...props
}: FlashcardQuizNormalItemViewProps) {
  const texts = question.map(({ itemContent }) => itemContent?.htmlContent ?? '');
  return (
    <View>
      <FlashcardQuizQuestionItemRenderer
        questionItems={question}
        onLoadStart={props.onLoadStart}
        onLoad={props.onLoad}
      />
      <View
        role={props.pageMetaData.questionConfig?.getIsMultiChoice() ? 'group' : 'radiogroup'}
        accessibilityLabel={questionName(texts.join(' '))}
      >
        <FlashcardQuizOptionItemRenderer {...props} optionItems={options} />
      </View>
    </View>
  );
}
