import { render } from 'lit-html';
import { keepPhoto, timeOfSteps } from '../workbench/testCanvas';
