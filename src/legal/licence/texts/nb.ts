/*
 * Holds the Norwegian Bokmål end-user licence agreement as an ordered list of paragraphs, built
 * once when the module loads. Plain paragraphs contain a single string, while those that mention
 * an address alternate strings with values from the shared links object, so the translation
 * contains no address itself. The capitalised acceptance paragraph takes the InCapitals variants
 * of the privacy and conduct links, and clauses 3 and 4 take the ordinary ones. Order carries
 * meaning, because headings, lettered sub-paragraphs and numbered clauses are separate sibling
 * entries with no nesting to tie them together.
 */
import { links, type Wording } from '../../wording';

/**
 * Index 0 is an empty paragraph and the title sits at index 1, as in the Italian list, so dropping
 * the empty entry would shift every later index by one. Spacing around links lives in the strings:
 * index 4 has five pieces, text ending in a space, a link, text with a space at both ends, a link,
 * then a full stop. Trimming those spaces would remove the only separation written here between
 * words and addresses. Clauses 19 and 20 are heading entries followed by their lettered entries, a
 * to e and a to d, which must stay directly beneath them. Programvaren, Enhet and Innhold are
 * defined in clause 1, so later clauses need those exact capitalised terms.
 */
export const nb: Wording = [
  [],
  ['LISENSAVTALE FOR SLUTTBRUKERE'],
  [
    'INFORMASJON OM LØSNING AV TVISTER. Denne avtalen er en kontrakt mellom deg og selskapet som er oppgitt som produsent på enheten din og emballasjen («vi», «oss» og «vår»). Blir vi uenige, gjelder punkt 37: Vi søker først en løsning sammen, og først deretter kan en domstol avgjøre saken. Les punktet nøye før du godtar avtalen.',
  ],
  [
    '1. HVA AVTALEN OMFATTER. Avtalen omfatter denne appen, programvaren som kjører på lagringsenheten din, nettjenestene som forbinder de to, og alle oppdateringer og veiledninger vi leverer til dem. Samlet kaller vi dem «Programvaren». «Enhet» betyr den av våre lagringsenheter som du bruker med Programvaren. «Innhold» betyr bilder, videoer, dokumenter og andre filer som du eller de du inviterer, oppbevarer på en Enhet eller sender gjennom Programvaren. Programvaren lisensieres til deg, den selges ikke. Selve Enheten dekkes av sin egen begrensede garanti.',
  ],
  [
    'VED Å TRYKKE PÅ «JEG GODTAR», ELLER VED Å INSTALLERE ELLER BRUKE PROGRAMVAREN, GODTAR DU DENNE AVTALEN. DU BEKREFTER OGSÅ AT DU HAR LEST PERSONVERNERKLÆRINGEN VÅR PÅ ',
    links.privacyInCapitals,
    ' OG AT DU VIL FØLGE RETNINGSLINJENE VÅRE FOR AKSEPTABEL BRUK PÅ ',
    links.conductInCapitals,
    '.',
  ],
  [
    'HVIS DU IKKE GODTAR AVTALEN, MÅ DU IKKE INSTALLERE ELLER BRUKE PROGRAMVAREN. DU KAN DA RETURNERE ENHETEN TIL BUTIKKEN DER DU KJØPTE DEN, I HENHOLD TIL BUTIKKENS RETURVILKÅR OG LOVEN SOM GJELDER FOR KJØPET.',
  ],
  [
    'Du kan bare godta avtalen hvis du er gammel nok til å inngå en bindende kontrakt der du bor. Ellers må en forelder eller verge lese og godta den for deg. Hvis du bruker Programvaren for en bedrift eller en annen organisasjon, godtar du avtalen på dens vegne og bekrefter at du har fullmakt til det; «du» betyr da også denne organisasjonen.',
  ],
  [
    '2. LISENSEN DIN. Så lenge du overholder avtalen, kan du installere og bruke Programvaren på telefoner, nettbrett og datamaskiner du eier eller råder over, og på Enheten din, for å lagre, se, dele og beskytte Innholdet ditt. Tillatelsen er personlig, vederlagsfri og ikke-eksklusiv og kan bare trekkes tilbake som beskrevet i punkt 23. Du kan ta én sikkerhetskopi av den installerbare Programvaren. Vi beholder alle rettigheter som avtalen ikke uttrykkelig gir deg.',
  ],
  [
    '3. PERSONVERN. For å fungere trenger Programvaren enkelte opplysninger om deg, Enheten din og bruken av dem. Personvernerklæringen vår sier hva vi samler inn, hvorfor vi trenger det, hvor lenge vi oppbevarer det, og hvilke valg du har. Du kan lese den på ',
    links.privacy,
    '. Innholdet ditt blir på Enheten din. Vi ser ikke på det, unntatt når du ber oss om det, for eksempel når du ber om brukerstøtte, eller når loven pålegger oss det.',
  ],
  [
    '4. AKSEPTABEL BRUK. Du er ansvarlig for det du og de du inviterer, gjør med Programvaren. Du forplikter deg til å følge retningslinjene våre for akseptabel bruk, som er en del av avtalen og kan leses på ',
    links.conduct,
    '. Du må særlig ikke bruke Programvaren til å bryte loven, skade eller trakassere andre, spre skadelige programmer eller lagre eller dele materiale du ikke har rett til å bruke.',
  ],
  [
    '5. OPPDATERINGER. Vi kan levere oppdateringer som retter feil, tetter sikkerhetshull eller legger til, endrer eller fjerner funksjoner. For å holde Enheten din sikker kan Programvaren se etter og installere oppdateringer uten å spørre deg hver gang; der Enhetens innstillinger lar deg velge tidspunktet, respekteres valget ditt. Noen funksjoner virker kanskje ikke før en oppdatering er installert. Oppdateringer er en del av Programvaren og omfattes også av avtalen, med mindre de har egne vilkår.',
  ],
  [
    '6. SIKKERHET. Vi arbeider for å beskytte Programvaren mot angrep, men ingen tilkoblede produkter er helt uten risiko. Gjør din del: velg et sterkt passord som du ikke bruker andre steder, hold det hemmelig, installer oppdateringer raskt, og fjern personer og telefoner som ikke lenger skal ha tilgang. Si fra til oss straks hvis du tror at noen har brukt kontoen din uten din tillatelse.',
  ],
  [
    'Hvis du finner en sårbarhet i Programvaren, ber vi deg melde den til oss før du forteller det til andre, slik at vi kan beskytte alle som bruker den. Skriv til ',
    links.securityMailInCapitals,
    ' eller følg trinnene på ',
    links.security,
    '. Vi tar ikke rettslige skritt mot noen som leter etter sårbarheter i god tro, ikke rører andres data og gir oss rimelig tid til å svare.',
  ],
  [
    '7. KONTOEN DIN. De fleste funksjoner krever en konto. Du forplikter deg til å gi riktige opplysninger, holde dem oppdatert og ikke dele passordet ditt. Den som først setter opp en Enhet, blir eier av den og kan invitere, godkjenne og fjerne andre. Du er ansvarlig for alt som gjøres gjennom kontoen din, med mindre du har varslet oss om at den misbrukes, eller misbruket skyldes oss.',
  ],
  [
    '8. INNHOLDET DITT. Innholdet ditt tilhører deg eller den som har gitt deg tillatelse til å bruke det. Vi gjør ikke krav på eiendomsrett til det. Du gir oss tillatelse til å overføre, konvertere og vise Innholdet bare så langt det er nødvendig for funksjonene du bruker, for eksempel for å lage en liten forhåndsvisning, sende en fil til telefonen din eller åpne en lenke du har delt. Tillatelsen opphører når Innholdet slettes eller funksjonen slås av.',
  ],
  [
    '9. DELING. Du bestemmer hvem som får se Innholdet ditt. Alle som mottar en delingslenke, kan muligens åpne den og sende den videre inntil du fjerner lenken. Den som allerede har lagret en kopi, beholder den etter at du slutter å dele. Før du deler bilder av andre, må du forsikre deg om at de samtykker.',
  ],
  [
    '10. HVA DU IKKE KAN GJØRE. Med mindre loven gir deg en rett som avtalen ikke kan frata deg, kan du ikke: (a) kopiere, selge, leie ut, låne ut eller viderelisensiere Programvaren; (b) endre den eller lage andre verk av den; (c) plukke den fra hverandre, dekompilere den eller på annen måte forsøke å få tak i kildekoden; (d) omgå dens sikkerhet eller tekniske begrensninger; (e) fjerne merknader om opphavsrett eller varemerker; eller (f) bruke den til å lage et konkurrerende produkt.',
  ],
  [
    '11. PROGRAMVARE MED ÅPEN KILDEKODE. Noen deler av Programvaren er gjort tilgjengelige av andre under lisenser for åpen kildekode. For disse delene gjelder den lisensen i stedet for avtalen der de to avviker fra hverandre. Du finner merknadene, og hvordan du får kildekoden der du har krav på den, i appens innstillinger og i dokumentasjonen til Enheten din.',
  ],
  [
    '12. ANDRES TJENESTER OG APPER. Programvaren kan fungere med tjenester, apper og enheter som vi ikke lager, som skylagring du importerer filer fra, eller en TV du spiller av en video på. Produsentene er ansvarlige for dem, og deres egne vilkår og personvernregler gjelder for din bruk av dem. De kan endres eller opphøre, og da kan også funksjonene som avhenger av dem, endres eller opphøre.',
  ],
  [
    '13. OPPBEVAR EN EKSTRA KOPI. Enhver lagringsenhet kan svikte, komme bort eller bli skadet. En Enhet som har den eneste kopien av Innholdet ditt, er ingen sikkerhetskopi. Oppbevar minst én kopi til av alt som er viktig for deg, et annet sted. Før du tilbakestiller, reparerer, returnerer eller gir bort en Enhet, må du kopiere Innholdet du vil beholde, og deretter slette alle data på Enheten.',
  ],
  [
    '14. FJERNTILGANG. For at du skal nå Enheten når du ikke er hjemme, kan Programvaren sende data gjennom serverne våre eller åpne en forbindelse gjennom ruteren din. Fjerntilgang avhenger av internettforbindelsen din, innstillingene i nettverket ditt og tjenester vi ikke kontrollerer. Den kan til tider være treg eller utilgjengelig.',
  ],
  [
    '15. ENDRINGER I NETTJENESTER. Vi kan endre, begrense eller avslutte nettjenester eller deler av dem, for eksempel fordi teknologien eller loven er endret, for å hindre misbruk eller fordi støtten for en Enhet er avsluttet. Hvis en endring fjerner en hovedfunksjon ved Enheten din, varsler vi deg så vidt mulig i god tid, slik at du kan ta vare på Innholdet. Innhold på Enheten blir der, og du kan nå det på hjemmenettverket så lenge Enheten og programvaren på den tillater det.',
  ],
  [
    '16. KOSTNADER. Programvaren er gratis med mindre vi tydelig opplyser om noe annet før du bestiller noe. Internett- eller mobilleverandøren din kan ta betalt for dataene Programvaren sender og mottar. Du kan begrense sikkerhetskopiering til Wi-Fi i appens innstillinger.',
  ],
  [
    '17. EIENDOMSRETT. Programvaren, utformingen av den og våre navn, logoer og varemerker tilhører oss eller våre lisensgivere og er vernet ved lov. Avtalen gir deg ingen rett til å bruke våre navn, logoer eller varemerker.',
  ],
  [
    '18. IDEENE DINE. Vi hører gjerne hva du mener. Hvis du sender oss et forslag, kan vi bruke det fritt, uten vederlag og uten plikt til å holde det fortrolig. Ikke send oss ideer du vil holde for deg selv.',
  ],
  ['Punkt 10, 17 til 21, 24 og 36 til 40 gjelder fortsatt etter at avtalen har opphørt.'],
  ['19. HVA VI IKKE LOVER'],
  [
    'a. PROGRAMVAREN LEVERES «SOM DEN ER» OG «SOM TILGJENGELIG». UTOVER DET AVTALEN UTTRYKKELIG LOVER, GIR VI OG VÅRE LEVERANDØRER INGEN GARANTIER AV NOE SLAG, VERKEN UTTRYKKELIGE, UNDERFORSTÅTTE ELLER LOVBESTEMTE.',
  ],
  [
    'b. SÆRLIG GIR VI INGEN UNDERFORSTÅTT GARANTI FOR SALGBARHET, TILFREDSSTILLENDE KVALITET, EGNETHET FOR ET BESTEMT FORMÅL, HJEMMEL ELLER FRAVÆR AV KRENKELSER.',
  ],
  [
    'c. VI LOVER IKKE AT PROGRAMVAREN ALLTID ER TILGJENGELIG, AT DEN ER FEILFRI, AT ENHVER FEIL BLIR RETTET, ELLER AT INNHOLD ALDRI KAN GÅ TAPT ELLER BLI SKADET.',
  ],
  [
    'd. INGENTING VI, VÅRE ANSATTE ELLER VÅRE FORHANDLERE SIER ELLER SKRIVER, UTGJØR EN GARANTI, MED MINDRE VI UTTRYKKELIG OG SKRIFTLIG BEKREFTER DET SOM EN GARANTI.',
  ],
  [
    'e. Disse fraskrivelsene berører ikke den begrensede garantien for Enheten din eller den lovbestemte reklamasjonsretten du har som kjøper.',
  ],
  ['20. BEGRENSNING AV VÅRT ANSVAR'],
  [
    'a. VI OG VÅRE LEVERANDØRER ER IKKE ANSVARLIGE FOR INDIREKTE, TILFELDIGE ELLER SÆRSKILTE SKADER, STRAFFEERSTATNING ELLER FØLGESKADER, ELLER FOR TAPT FORTJENESTE, DRIFTSTAP, TAPT ELLER SKADET INNHOLD ELLER KOSTNADENE VED Å GJENOPPRETTE INNHOLD ELLER ERSTATTE PROGRAMVAREN.',
  ],
  [
    'b. I ALLE ANDRE TILFELLER ER DET HØYESTE BELØPET VI OG VÅRE LEVERANDØRER SAMLET SKYLDER DEG ETTER AVTALEN, PRISEN DU BETALTE FOR ENHETEN DU BRUKER PROGRAMVAREN MED.',
  ],
  [
    'c. BEGRENSNINGENE GJELDER UANSETT KRAVETS RETTSLIGE GRUNNLAG, HERUNDER UAKTSOMHET, OG SELV OM VI VISSTE AT SKADEN KUNNE OPPSTÅ.',
  ],
  [
    'd. Ingenting i avtalen begrenser eller utelukker vårt ansvar for død eller personskade som skyldes vår uaktsomhet, for svik, for skade vi volder forsettlig eller ved grov uaktsomhet, eller for annet der loven ikke tillater at ansvaret begrenses eller utelukkes.',
  ],
  [
    '21. KRAV FRA ANDRE. Hvis noen retter et krav mot oss fordi du har brukt Programvaren i strid med avtalen, eller på grunn av Innhold du har lagret eller delt, forplikter du deg til å dekke tapet og de rimelige kostnadene dette påfører oss. Er du forbruker, gjelder dette bare når bruddet er din skyld. Vi varsler deg straks om et slikt krav og inngår ikke forlik for din regning uten å spørre deg først.',
  ],
  [
    '22. AVTALENS VARIGHET. Avtalen trer i kraft når du godtar den, og løper til den avsluttes som beskrevet i punkt 23. Du kan når som helst si den opp ved å slette Programvaren fra telefonene, nettbrettene og datamaskinene dine og slutte å bruke den på Enheten din.',
  ],
  [
    '23. NÅR VI KAN SI DEN OPP. Vi kan sperre tilgangen din eller si opp avtalen hvis du bryter den vesentlig eller gjentatte ganger, eller hvis loven pålegger oss det. Med mindre det foreligger en presserende grunn, som fare for andre, forteller vi deg først hva som er galt, og gir deg rimelig tid til å rette det.',
  ],
  [
    '24. HVA SOM SKJER DA. Når avtalen opphører, opphører din rett til å bruke Programvaren, og du må slette alle kopier av den. Vi kan slette kontoen din etter rimelig tid. Innholdet på Enheten berøres ikke av dette; kopier det før du slutter å bruke Enheten.',
  ],
  [
    '25. OVERDRAGELSE AV ENHETEN. Hvis du selger eller gir bort Enheten, kan du overdra programvaren som kjører på den, sammen med Enheten, forutsatt at du sletter Innholdet ditt, fjerner Enheten fra kontoen din og ikke beholder kopier, og at den nye eieren godtar avtalen. Kontoen din og lisensen din til denne appen kan ikke overdras.',
  ],
  [
    '26. EKSPORT. Lovene i flere land begrenser hvor Programvaren kan sendes, og hvem som kan bruke den. Du forplikter deg til å følge disse lovene og bekrefter at du ikke bor i et land, og ikke står på en liste over personer, som Programvaren ikke kan leveres til.',
  ],
  [
    '27. OFFENTLIGE ORGANER. Programvaren er kommersiell programvare, utviklet utelukkende for private midler. Offentlige organer mottar den bare med de rettighetene avtalen gir alle andre brukere.',
  ],
  [
    '28. FARLIG BRUK. Programvaren er ikke laget for situasjoner der en feil kan føre til død, personskade eller alvorlig skade på eiendom eller miljø, som medisinsk utstyr, styring av kjøretøy eller luftfartøy eller atomanlegg. Ikke bruk den der.',
  ],
  [
    '29. TIDLIGE VERSJONER. Vi kan tilby deg funksjoner som er merket som test-, forhånds- eller betaversjon. De fungerer kanskje ikke som de skal, og kan endres eller forsvinne. Ikke bruk dem med Innhold du ikke har en annen kopi av.',
  ],
  [
    '30. APPBUTIKKER. Hvis du lastet ned appen fra en appbutikk, er avtalen inngått mellom deg og oss, ikke med den som driver butikken. Butikkoperatøren er ikke ansvarlig for appen og har ingen plikt til å vedlikeholde den eller gi brukerstøtte. Du må også følge butikkens regler. Butikkoperatøren kan påberope seg dette punktet og håndheve det overfor deg.',
  ],
  [
    '31. OPPHAVSRETT. Respekter andres verk. Hvis du mener at noen bruker nettjenestene våre til å krenke opphavsretten din, sender du oss et varsel som angir verket og hvor det deles, sier hvordan vi kan nå deg, og bekrefter at opplysningene dine er riktige. Vi kan fjerne tilgangen til delt materiale og stenge kontoene til personer som gjentatte ganger krenker rettigheter.',
  ],
  [
    '32. BARN. Barn kan bare bruke Programvaren med tillatelse fra og under tilsyn av en forelder eller verge, som er ansvarlig for det de gjør med den. Vi oppretter ikke bevisst kontoer for barn under alderen da de etter loven kan samtykke i bruk av egne opplysninger.',
  ],
  [
    '33. ENDRINGER I AVTALEN. Vi kan endre avtalen når Programvaren eller loven endres. Hvis en endring har betydning for deg, varsler vi deg i appen eller på e-post før den gjelder, og ber deg godta den nye versjonen. Hvis du ikke godtar den, kan du slutte å bruke Programvaren som beskrevet i punkt 22. En endring gjelder aldri for hendelser som fant sted før den.',
  ],
  [
    '34. HVORDAN VI NÅR HVERANDRE. Vi kan sende deg meldinger i appen eller til kontoens e-postadresse. Du når oss via hjelpesiden i appen eller per post på adressen som står på Enhetens emballasje.',
  ],
  [
    '35. OVERDRAGELSE AV AVTALEN. Vi kan overdra avtalen til et annet selskap som overtar Programvaren, så lenge rettighetene dine ikke svekkes av det. Du kan bare overdra den som beskrevet i punkt 25.',
  ],
  [
    '36. LOVVALG. Avtalen er underlagt loven i landet der selskapet som er oppgitt på Enheten din, har sitt registrerte forretningskontor, med unntak av landets lovvalgsregler. De forente nasjoners konvensjon om kontrakter for internasjonale løsørekjøp gjelder ikke. Er du forbruker, beholder du også vernet etter de ufravikelige reglene i landet der du bor.',
  ],
  [
    '37. LØSNING AV UENIGHETER. Hvis noe går galt, ber vi deg snakke med oss først: de fleste problemer kan brukerstøtten vår løse raskt. Hvis vi ikke finner en løsning sammen innen 60 dager etter at du har skrevet til oss, kan hver av oss gå til domstolene. Er du forbruker, kan du reise sak ved domstolene der du bor, og vi kan bare reise sak mot deg der. Regler som lar deg henvende deg til et forbrukerklage- eller meklingsorgan, berøres ikke.',
  ],
  [
    '38. HVIS EN DEL AV AVTALEN ER UGYLDIG; AVKALL. Hvis en domstol finner at en del av avtalen er ugyldig, gjelder resten fortsatt. Selv om vi ikke straks gjør en rettighet gjeldende, gir vi ikke avkall på den.',
  ],
  [
    '39. RETTIGHETER SOM FORBRUKER. Punkt 19 og 20 gjelder bare så langt loven tillater. Mange land gir forbrukere rettigheter som en kontrakt ikke kan begrense eller utelukke, og ingenting i denne avtalen gjør det. Er du forbruker, beholder du alle rettighetene loven gir deg der du bor.',
  ],
  [
    '40. HELE AVTALEN. Denne avtalen utgjør sammen med retningslinjene for akseptabel bruk hele avtalen mellom deg og oss om Programvaren og erstatter alle tidligere avtaler. Der den er oversatt, gjelder versjonen på språket du godtok den på, med mindre loven der du bor, sier noe annet.',
  ],
];
