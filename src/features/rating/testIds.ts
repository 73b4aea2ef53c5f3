/**
 * Test identifiers for the rating picture.
 */
export const ratingIds = { picture: 'rating-picture' };
