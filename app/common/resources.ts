/** The address of a file that came with the app, such as "img/logo.svg". */
export const resourceAddress = (name: string) => `${import.meta.env.BASE_URL}resource/${name}`;
