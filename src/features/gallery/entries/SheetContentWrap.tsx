/*
 * Shows the body of a bottom sheet without opening a sheet, each state in a box of fixed height.
 * The states differ in how many buttons they have and in how these are arranged; only the tick and
 * the link react to presses.
 */
import { useState } from 'react';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

const text =
  'Closing the bot sells what it holds at the market price. The money is in your account a moment later, less the fee of the sale.';

/**
 * The tick lives here and not in the body: onCheckedChanged stores it, and confirmDisabled is its
 * opposite. The confirm button is therefore off at first and goes off again when the tick is
 * removed.
 */
function Ticked() {
  const [isTicked, setTicked] = useState(false);
  return (
    <SheetContentWrap
      title="Close the bot?"
      content={text}
      showCheckbox
      checkContent="I know that prices may move while it sells"
      onCheckedChanged={setTicked}
      cancelButton="Keep it"
      confirmButton="Close it"
      confirmDisabled={!isTicked}
    />
  );
}

/**
 * In the link state live holds the link's title, so pressing it changes the text and shows that
 * the press arrived.
 */
export const entry: GalleryEntry = {
  name: 'SheetContentWrap',
  from: '@/ui/sheets/SheetContentWrap',
  use: 'The standard body of a bottom sheet: title, content, and one or two buttons at its foot.',
  states: [
    { title: 'with a sentence to tick', height: 340, wide: true, render: Ticked },
    {
      title: 'one button and a link',
      height: 300,
      wide: true,
      render: live('All fees', (link, set) => (
        <SheetContentWrap
          title="Fees"
          content={text}
          urlLinkTitle={link}
          onLinkPress={() => set('The page with all fees')}
          confirmButton="Got it"
          onConfirmLoading
        />
      )),
    },
    {
      title: 'buttons above each other',
      height: 360,
      wide: true,
      render: () => (
        <SheetContentWrap
          title="Fees"
          content={text}
          buttonDirection="column"
          cancelButton="Later"
          confirmButton="Pay now"
        />
      ),
    },
    {
      title: 'nothing to decide',
      height: 260,
      wide: true,
      render: () => <SheetContentWrap title="Fees" content={text} />,
    },
  ],
};
